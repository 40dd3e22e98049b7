import { EventEmitter } from '../../core/EventEmitter';
import { isLoopbackPage } from '../flags';
import type { NetworkInfo, NetworkState } from '../network';
import { NetworkType } from '../network';

/** Only some browsers tell the kind of the connection. */
type Connection = EventTarget & { readonly type?: string };

export function createBrowserNetwork(): NetworkInfo {
  const { connection } = navigator as { connection?: Connection };
  const events = new EventEmitter<{ change: [NetworkState] }>();
  // A machine without any network calls itself offline, and still reaches the services that run on it.
  let isAssumedOnline = isLoopbackPage && !navigator.onLine;

  const getState = (): NetworkState => {
    const isConnected = navigator.onLine || isAssumedOnline;
    const type = Object.values(NetworkType).find((known) => known === connection?.type) ?? NetworkType.Unknown;
    // A page can't tell "connected" from "reachable"; the request that fails will.
    return { type: isConnected ? type : NetworkType.None, isConnected, isInternetReachable: isConnected };
  };
  let { type: toldType } = getState();
  const announce = () => {
    const state = getState();
    toldType = state.type;
    events.notify('change', state);
  };

  for (const name of ['online', 'offline']) {
    window.addEventListener(name, () => {
      isAssumedOnline = false;
      announce();
    });
  }
  // Browsers send it for another speed too, and whoever hears of a change starts anew what has failed.
  connection?.addEventListener('change', () => getState().type !== toldType && announce());

  const fetch = async () => getState();
  return { fetch, refresh: fetch, addEventListener: (listener) => events.on('change', listener) };
}
