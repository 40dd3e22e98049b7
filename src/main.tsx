import { bootstrap } from './app/bootstrap';
import { createBrowserPlatform } from './platform/browser/browserPlatform';

declare global {
  interface Window {
    /** Turns the first page of index.html into a message with a button to try again. */
    showStartFailure(): void;
  }
}

void bootstrap({
  createPlatform: createBrowserPlatform,
  loadInterface: () => import('./app/runApplication'),
  onFailure: () => window.showStartFailure(),
});
