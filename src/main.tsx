import { bootstrap } from './app/bootstrap';
import { createBrowserPlatform } from './platform/browser/browserPlatform';
import { isCardPageReturn } from './platform/cardPageReturn';
import { isChromecast } from './platform/flags';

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
  // Read one by one, or every build would contain the code.
  const scripted =
    import.meta.env.VITE_CAST_RECEIVER || import.meta.env.VITE_SCRIPTED_DOWNLOADS || import.meta.env.VITE_SCRIPTED_STORE
      ? await import('./devtools/scriptedDevice')
      : undefined;
  await bootstrap({
    createPlatform: () => scripted?.addScriptedDevice(createBrowserPlatform()) ?? createBrowserPlatform(),
    loadInterface: () =>
      import.meta.env.VITE_CAST_RECEIVER && isChromecast
        ? import('./devtools/receiver/runReceiver')
        : import('./app/runApplication'),
    onFailure: () => window.showStartFailure(),
  });
});
