import type { PlatformServices } from '../platformServices';
import { BrowserStorage } from './BrowserStorage';
import { browserCookies } from './browserCookies';
import { createBrowserDevice } from './browserDevice';
import { browserDisplay } from './browserDisplay';
import { createBrowserLifecycle } from './browserLifecycle';
import { createBrowserNetwork } from './browserNetwork';
import { createBrowserSystem } from './browserSystem';
import { createBrowserPlayer } from './player/createBrowserPlayer';

export function createBrowserPlatform(): PlatformServices {
  const storage = new BrowserStorage();
  return {
    storage,
    cookies: browserCookies,
    http: { fetch: (url, request) => fetch(url, request) },
    network: createBrowserNetwork(),
    lifecycle: createBrowserLifecycle(),
    device: createBrowserDevice(storage),
    display: browserDisplay,
    system: createBrowserSystem(),
    player: createBrowserPlayer(),
  };
}
