import { bootstrap } from './app/bootstrap';
import { createBrowserPlatform } from './platform/browser/browserPlatform';
import { isCardPageReturn } from './platform/cardPageReturn';
import { ScriptedApplicationStore } from './platform/fake/ScriptedApplicationStore';
import { ScriptedCast } from './platform/fake/ScriptedCast';
import { addScriptedDownloads } from './platform/fake/ScriptedDownloads';

declare global {
  interface Window {
    /** Turns the first page of index.html into a message with a button to try again. */
    showStartFailure(): void;
  }
}

// Once this script has run: where developer tools are attached, the engine reads it again for a log line or an import
// that comes sooner.
void Promise.resolve().then(async () => {
  if (isCardPageReturn()) return;
  await bootstrap({
    // A browser has no receivers, no downloads and no application store. With these, a developer's build has some that only pretend.
    createPlatform() {
      let platform = createBrowserPlatform();
      if (import.meta.env.VITE_SCRIPTED_CAST) platform = { ...platform, cast: new ScriptedCast() };
      if (import.meta.env.VITE_SCRIPTED_STORE) {
        const applicationStore = new ScriptedApplicationStore(import.meta.env.VITE_SCRIPTED_STORE);
        platform = { ...platform, applicationStore };
      }
      if (import.meta.env.VITE_SCRIPTED_DOWNLOADS) {
        platform = addScriptedDownloads(platform, import.meta.env.VITE_SCRIPTED_DOWNLOADS);
      }
      return platform;
    },
    loadInterface: () => import('./app/runApplication'),
    onFailure: () => window.showStartFailure(),
  });
});
