/*
 * Turns changes of the network and of the application's state into two actions: a refresh of the
 * catalogue, and a new sign-in. Both go through debounced functions, so a burst of changes leads
 * to one action, and a pending one can be aborted. The listeners are attached for a signed-in
 * session and removed by `disconnect`, while changes of the application's state are passed in from
 * outside. An activation that is not aborted ends with `AppStateActiveHandled`, whether or not the
 * session was renewed.
 */
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MWEvent } from '../core/mwEvents';
import { SECOND_MS } from '../core/time';
import { debounce } from '../core/timers';
import { asyncStorage } from '../platform/asyncStorage';
import type { ApplicationState } from '../platform/lifecycle';
import { NetworkConnectionEvent } from '../platform/platformEvents';
import { platformServices } from '../platform/platformServices';
import { zorvanAppState } from '../platform/zorvanAppState';

const TAG = 'MW';

/** A device at the edge of its Wi-Fi changes sides again and again. */
const WIFI_SETTLING_MS = 30 * SECOND_MS;

/** Keeps a viewer's session and catalogue true while the device changes its network, leaves and comes back. */
export class SessionKeeper {
  /**
   * Emptied in place with `splice`, so a repeated removal finds nothing left to unsubscribe.
   */
  private readonly listeners: Unsubscribe[] = [];

  /**
   * Losing the Wi-Fi counts as much as gaining it, as the flag is only logged. Changes at 0, 10
   * and 25 seconds give one refresh, at 55.
   */
  private readonly onWifiStateChanged = debounce((isConnected: boolean) => {
    Log.info(TAG, 'onWifiStateChanged', isConnected);
    void mw.refreshCatalogCacheAndValidatePlayingMedia();
  }, WIFI_SETTLING_MS);

  /**
   * The delay of 0 holds until `connectLoggedInListeners` sets the configured one.
   */
  private readonly onNetworkStateChangedDebounced = debounce(() => {
    Log.info(TAG, 'onNetworkStateChangedDebounced');
    void renewLoginSession();
  }, 0);

  private readonly renewLoginSessionOnAppActivation = debounce(() => void renewOnActivation(), 0);

  /** A second call replaces the first. */
  connectLoggedInListeners(): void {
    this.removeListeners();
    const { configuration, networkConnectionManager: network } = mw;
    if (configuration.isRefreshingOnNetworkChangeEnabled) {
      this.listeners.push(network.on(NetworkConnectionEvent.WifiStateChanged, this.onWifiStateChanged));
    }
    if (configuration.isLoginSessionRenewEnabled) {
      const { NetworkConnectionStateChangeDelay, ApplicationStateChangeDelay } = configuration.environment;
      // The configured delays are in seconds: 3 becomes 3000 ms. They are set before the listener
      // is attached, so its first event already uses them.
      this.onNetworkStateChangedDebounced.setConfig({ delay: NetworkConnectionStateChangeDelay * SECOND_MS });
      this.renewLoginSessionOnAppActivation.setConfig({ delay: ApplicationStateChangeDelay * SECOND_MS });
      this.listeners.push(network.on(NetworkConnectionEvent.NetworkConnected, () => this.onNetworkStateChanged()));
    } else {
      // Without renewal there is nothing to wait for, so whoever waits for this event is released
      // at once.
      mw.notify(MWEvent.AppStateActiveHandled);
    }
    this.listeners.push(mw.bo.on(BackOfficeEvent.PlaybackLocationForbidden, () => this.onPlaybackLocationForbidden()));
  }

  /** A refresh for the Wi-Fi that is pending stays: the network has changed all the same. */
  abortRenewals(): void {
    this.onNetworkStateChangedDebounced.abort();
    this.renewLoginSessionOnAppActivation.abort();
  }

  /** Nothing of this session may run in the next. */
  disconnect(): void {
    this.removeListeners();
    this.abortRenewals();
    this.onWifiStateChanged.abort();
  }

  onAppStateChanged(state: ApplicationState): void {
    Log.info(TAG, 'onAppStateChanged', state);
    // On a return, the renewal for the activation takes over, and on leaving none should run.
    // Either way two sign-ins do not follow each other.
    this.onNetworkStateChangedDebounced.abort();
    if (state === 'active') {
      asyncStorage.checkOwner().catch((error) => Log.error(TAG, 'Asking whose sign-in is stored failed', error));
      boProxy.notificationsManager?.start();
      this.renewLoginSessionOnAppActivation();
      mw.subscriptions.resume().catch((error) => Log.error(TAG, 'Resuming the subscriptions failed', error));
    } else {
      boProxy.notificationsManager?.stop();
      this.renewLoginSessionOnAppActivation.abort();
    }
  }

  private onNetworkStateChanged(): void {
    Log.debug(TAG, 'Network state changed.', mw.networkConnectionManager.networkConnected, zorvanAppState.currentState);
    // In the background the event is dropped, because the next activation schedules a renewal
    // itself.
    if (zorvanAppState.currentState === 'active') this.onNetworkStateChangedDebounced();
  }

  private onPlaybackLocationForbidden(): void {
    // The refresh that follows at once covers the pending one, which would only repeat it.
    this.onWifiStateChanged.abort();
    void mw.refreshCatalogCacheAndValidatePlayingMedia();
  }

  private removeListeners(): void {
    for (const unsubscribe of this.listeners.splice(0)) unsubscribe();
  }
}

/**
 * A failure becomes `renewed: false` instead of a rejection, so that the activation can still send
 * its event.
 */
function renewLoginSession(): Promise<{ readonly renewed: boolean }> {
  Log.info(TAG, 'renewLoginSession');
  return mw.bo.relogin().catch((error) => {
    Log.error(TAG, 'Renew login session failed', error);
    return { renewed: false };
  });
}

/** Television waits for its event before it goes on. */
async function renewOnActivation(): Promise<void> {
  if (platformServices.lifecycle.playsInBackground && mw.players.inUse.main?.isPlayerActive()) {
    Log.info(
      TAG,
      'renewLoginSessionOnAppActivation: the session is in use, and a new one would interrupt the playback.',
    );
    mw.notify(MWEvent.AppStateActiveHandled);
  } else if (mw.networkConnectionManager.networkConnected) {
    // Only this branch sends a result with the event, as the others attempt no sign-in.
    mw.notify(MWEvent.AppStateActiveHandled, await renewLoginSession());
  } else {
    Log.info(TAG, 'renewLoginSessionOnAppActivation: network is not connected, will renew session when reconnected.');
    mw.notify(MWEvent.AppStateActiveHandled);
  }
}
