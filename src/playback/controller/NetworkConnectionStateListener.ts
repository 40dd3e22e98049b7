import { Log } from '../../core/log';
import type { NetworkState } from '../../platform/network';
import { isOnline } from '../../platform/network';
import { platformServices } from '../../platform/platformServices';

const TAG = 'NetworkConnectionStateListener';

enum NetworkConnectionState {
  Uninitialized = 0,
  Initializing = 1,
  Connected = 2,
  NotConnected = 3,
}

/** Tells whether a failure came while the device was offline. Where it can't find out, it says connected. */
export class NetworkConnectionStateListener {
  private connectionState = NetworkConnectionState.Uninitialized;
  private initializePromise: Promise<void> | undefined;
  private unsubscribe: (() => void) | undefined;

  initialize(): void {
    if (this.connectionState !== NetworkConnectionState.Uninitialized) {
      Log.debug(TAG, 'initialize: already initialized');
      return;
    }
    this.connectionState = NetworkConnectionState.Initializing;
    this.initializePromise = this.follow().finally(() => {
      this.initializePromise = undefined;
    });
  }

  uninitialize(): void {
    this.connectionState = NetworkConnectionState.Uninitialized;
    this.unsubscribe?.();
    this.unsubscribe = undefined;
  }

  async isConnected(): Promise<boolean> {
    if (this.connectionState === NetworkConnectionState.Uninitialized) Log.error(TAG, 'isConnected: not initialized');
    await this.initializePromise;
    return this.connectionState !== NetworkConnectionState.NotConnected;
  }

  private async follow(): Promise<void> {
    const { network } = platformServices;
    const isWanted = () => this.connectionState === NetworkConnectionState.Initializing;
    try {
      const state = await network.fetch();
      if (!isWanted()) return;
      this.updateConnectionState(state);
      this.unsubscribe = network.addEventListener((changed) => this.updateConnectionState(changed));
    } catch (error) {
      Log.error(TAG, 'initialize: error while fetching net info', error);
      if (isWanted()) this.connectionState = NetworkConnectionState.Connected;
    }
  }

  private updateConnectionState(state: NetworkState): void {
    Log.debug(TAG, 'updateConnectionState: connectionState', state);
    this.connectionState = isOnline(state) ? NetworkConnectionState.Connected : NetworkConnectionState.NotConnected;
  }
}
