import { bootstrap } from './app/bootstrap';
import { createBrowserPlatform } from './platform/browser/browserPlatform';
import { isCardPageReturn } from './platform/cardPageReturn';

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
  const { VITE_SCRIPTED_CAST, VITE_SCRIPTED_DOWNLOADS, VITE_SCRIPTED_STORE } = import.meta.env;
  const pretends = VITE_SCRIPTED_CAST || VITE_SCRIPTED_DOWNLOADS || VITE_SCRIPTED_STORE;
  const scripted = pretends ? await import('./platform/fake/scriptedDevice') : undefined;
  await bootstrap({
    createPlatform: () => scripted?.addScriptedDevice(createBrowserPlatform()) ?? createBrowserPlatform(),
    loadInterface: () => import('./app/runApplication'),
    onFailure: () => window.showStartFailure(),
  });
});
