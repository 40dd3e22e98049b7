/*
 * Answers what network a Tizen television has, and reports when its gateway is connected or lost.
 * Both paths first wait for the device information and then look up the global interface. Errors
 * of that interface are logged and not passed on: a query then gets the fallback state, and a
 * subscription that could not be registered stays silent.
 */
import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { deviceInfo } from '../deviceInfo';
import { isTizen } from '../flags';
import type { NetworkInfo, NetworkState } from '../network';
import { NetworkType } from '../network';

const TAG = 'tizenNetInfo';

export interface TizenNetwork {
  readonly NetworkState: { readonly GATEWAY_CONNECTED: number; readonly GATEWAY_DISCONNECTED: number };
  isConnectedToGateway(): boolean;
  getActiveConnectionType(): number;
  addNetworkStateChangeListener(handler: (state: number) => void): number;
  removeNetworkStateChangeListener(id: number): void;
}

interface WebApis {
  readonly network: TizenNetwork;
}

/** By the television's numbers. */
const CONNECTION_TYPES = [NetworkType.None, NetworkType.Wifi, NetworkType.Cellular, NetworkType.Ethernet];

/** A television that can't tell counts as connected: otherwise nothing would ever be tried. */
const FALLBACK_STATE: NetworkState = { type: NetworkType.Unknown, isConnected: true, isInternetReachable: true };

/**
 * Resolves to undefined, after logging the reason, instead of rejecting. Callers can therefore
 * await it outside their own error handling.
 */
async function findWebApis(operation: string): Promise<WebApis | undefined> {
  if (!isTizen) {
    Log.error(TAG, `${operation}: called on a platform other than Tizen`);
    return undefined;
  }
  try {
    await deviceInfo.initializationPromise;
  } catch (error) {
    Log.error(TAG, `${operation}: deviceInfo initialization error`, error);
    return undefined;
  }
  const { webapis } = globalThis as { webapis?: WebApis };
  if (!webapis) Log.error(TAG, `${operation}: webapis is not defined`);
  return webapis;
}

/**
 * A number beyond the list, such as 4, leaves the type undefined while the connection still
 * counts. The gateway's state also serves as the answer for the internet, which is not probed.
 */
function stateOf(network: TizenNetwork, isConnected: boolean): NetworkState {
  return { type: CONNECTION_TYPES[network.getActiveConnectionType()], isConnected, isInternetReachable: isConnected };
}

async function fetchState(): Promise<NetworkState> {
  const webapis = await findWebApis('fetch');
  try {
    return webapis ? stateOf(webapis.network, webapis.network.isConnectedToGateway()) : FALLBACK_STATE;
  } catch (error) {
    Log.error(TAG, 'fetch: webapis error', error);
    return FALLBACK_STATE;
  }
}

/**
 * Undefined means that the change is not about the gateway and nobody is told. With 4 for
 * connected and 5 for disconnected, 4 gives a connected state, 5 a disconnected one, and 1 gives
 * undefined.
 */
function stateAfterChange(network: TizenNetwork, change: number): NetworkState | undefined {
  try {
    // The connection is taken from the reported change, not asked for again; only the type is read
    // from the television.
    const state = stateOf(network, change === network.NetworkState.GATEWAY_CONNECTED);
    return state.isConnected || change === network.NetworkState.GATEWAY_DISCONNECTED ? state : undefined;
  } catch (error) {
    Log.error(TAG, 'addEventListener: webapis error while handling network state change', error);
    return FALLBACK_STATE;
  }
}

function register(webapis: WebApis, listener: (state: NetworkState) => void): Unsubscribe | undefined {
  try {
    const { network } = webapis;
    const id = network.addNetworkStateChangeListener((change) => {
      const state = stateAfterChange(network, change);
      if (state) listener(state);
    });
    // The id is valid only for the network object that issued it, so both are kept together for
    // the removal.
    return () => unregister(network, id);
  } catch (error) {
    Log.error(TAG, 'addEventListener: webapis error while adding network state change listener', error);
    return undefined;
  }
}

/**
 * Logs a failure instead of throwing, so calling an unsubscribe function twice does no harm to the
 * caller.
 */
function unregister(network: TizenNetwork, id: number): void {
  try {
    network.removeNetworkStateChangeListener(id);
  } catch (error) {
    Log.error(TAG, 'addEventListener: webapis error while removing network state change listener', error);
  }
}

/** On these televisions the page itself is not told about the network. No operation fails. */
export const tizenNetInfo: NetworkInfo = {
  fetch: fetchState,
  refresh: fetchState,
  addEventListener(listener) {
    // Registration is asynchronous, but the caller gets its unsubscribe function at once. If that
    // is called first, there is nothing to remove yet, and this flag keeps the later registration
    // from happening.
    let isWanted = true;
    let unsubscribe: Unsubscribe | undefined;
    void findWebApis('addEventListener').then((webapis) => {
      if (webapis && isWanted) unsubscribe = register(webapis, listener);
    });
    return () => {
      isWanted = false;
      unsubscribe?.();
    };
  },
};
