import { bootstrap } from './app/bootstrap';
import { createBrowserPlatform } from './platform/browser/browserPlatform';
import { ScriptedCast } from './platform/fake/ScriptedCast';

declare global {
  interface Window {
    /** Turns the first page of index.html into a message with a button to try again. */
    showStartFailure(): void;
  }
}

// Once this script has run: where developer tools are attached, the engine reads it again for a log line or an import
// that comes sooner.
void Promise.resolve().then(() =>
  bootstrap({
    // A browser has no receivers. With this, a developer's build has two that only pretend.
    createPlatform: () =>
      import.meta.env.VITE_SCRIPTED_CAST
        ? { ...createBrowserPlatform(), cast: new ScriptedCast() }
        : createBrowserPlatform(),
    loadInterface: () => import('./app/runApplication'),
    onFailure: () => window.showStartFailure(),
  }),
);
