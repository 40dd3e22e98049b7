/*
 * Remembers the last network state and tells listeners what has changed in it. Reports arrive
 * through the subscription, the first fetch and a refresh, and all of them end in `handleReport`,
 * which compares the new state with the previous one. The new state is stored before anybody is
 * notified, so a listener that reads `networkConnected` sees the state that the event is about.
 */
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { Log } from '../core/log';
import { delay } from '../core/timers';
import type { NetworkState } from './network';
import { isOnline, NetworkType } from './network';
import type { NetworkConnectionEvents } from './platformEvents';
import { NetworkConnectionEvent } from './platformEvents';
import { platformServices } from './platformServices';

const TAG = 'NetworkConnectionEventNotifier';

/**
 * Compared by identity in the constructor, so it also marks that no report has been handled yet. A
 * report with the same content is another object and counts as one. As it is offline, a first
 * online report is announced as a new connection.
 */
const NOTHING_REPORTED: NetworkState = { type: NetworkType.None, isConnected: false, isInternetReachable: false };

/** Turns the platform's reports into changes. It follows them from its construction to the end of the run. */
export class NetworkConnectionEventNotifier extends EventEmitter<NetworkConnectionEvents> {
  private state = NOTHING_REPORTED;
  private removeEventListener?: Unsubscribe;

  constructor(private readonly options: { readonly networkStateRefreshDelayInMS: number }) {
    super();
    this.subscribe();
    platformServices.network.fetch().then(
      // A report that came meanwhile is the newer one.
      (state) => this.state === NOTHING_REPORTED && this.handleReport(state),
      (error) => Log.error(TAG, 'Failed to get the connection state', error),
    );
  }

  get networkConnected(): boolean {
    return isOnline(this.state);
  }

  get isWifiConnected(): boolean {
    return this.state.isConnected && this.state.type === NetworkType.Wifi;
  }

  async refreshNetworkState(): Promise<void> {
    const delayMs = this.options.networkStateRefreshDelayInMS;
    if (delayMs > 0) {
      Log.debug(TAG, 'refreshNetworkState: refresh delayed by', delayMs);
      await delay(delayMs);
    }
    Log.debug(TAG, 'refreshNetworkState: refreshing network connection state');
    this.handleReport(await platformServices.network.refresh());
    // On some devices a subscription does not outlive the time in the background.
    this.subscribe();
  }

  private subscribe(): void {
    // Without this each refresh would add one more listener, and one report would be handled
    // several times.
    this.removeEventListener?.();
    this.removeEventListener = platformServices.network.addEventListener((state) => this.handleReport(state));
  }

  private handleReport(state: NetworkState): void {
    Log.debug(TAG, 'connection state changed', state);
    const previous = this.state;
    this.state = state;

    const isTypeChanged = state.type !== previous.type;
    // Entering and leaving Wi-Fi both count. A loss of connection during which the type stays
    // Wi-Fi does not raise this event, only the one for the disconnection.
    if (isTypeChanged && (state.type === NetworkType.Wifi || previous.type === NetworkType.Wifi)) {
      Log.debug(TAG, 'event: NetworkConnectionEvent.WifiStateChanged', state.isConnected);
      this.notify(NetworkConnectionEvent.WifiStateChanged, state.isConnected);
    }
    // A change of type between two online states is a new connection: from Wi-Fi to cellular this
    // notifies without a disconnection before it. A repeated report of the same online state
    // notifies nothing.
    if (isOnline(state) && (!isOnline(previous) || isTypeChanged)) {
      Log.debug(TAG, 'event: NetworkConnectionEvent.NetworkConnected');
      this.notify(NetworkConnectionEvent.NetworkConnected);
    }
    if (isOnline(previous) && !isOnline(state)) {
      Log.debug(TAG, 'event: NetworkConnectionEvent.NetworkDisconnected');
      this.notify(NetworkConnectionEvent.NetworkDisconnected);
    }
  }
}
