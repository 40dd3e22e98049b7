/*
 * Keeps the latest device position in `location` and says whether it may be reported. `start`
 * loads the geolocation service, asks for permission and reads the connection type, in that order,
 * and then begins a watch. Each later network event ends that watch and begins a new one unless
 * the connection is Wi-Fi. The permission outlives `stop`, while `runNumber` lets a `start` that
 * is still waiting notice that it has been overtaken.
 */
import type { Unsubscribe } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { isRecord } from '../../../core/wire';
import type { GeolocationService, GeoPosition } from '../../../platform/geolocation';
import { PERMISSION_DENIED } from '../../../platform/geolocation';
import type { NetworkConnectionEventNotifier } from '../../../platform/NetworkConnectionEventNotifier';
import type { NetworkState } from '../../../platform/network';
import { NetworkType } from '../../../platform/network';
import { platformServices } from '../../../platform/platformServices';

const TAG = 'NativeLocation.native';

/** Follows the position of a phone or tablet while it is not on Wi-Fi, where its address says nothing of its place. */
export class LocationTracker {
  /**
   * Stays as it was on Wi-Fi and after `stop`; it is cleared when the permission turns out to be
   * withdrawn. Check `isReportingAllowed` before sending it.
   */
  location?: GeoPosition;
  /** Kept for the whole run: a viewer who has refused is not asked again. */
  private permission: 'Unknown' | 'Granted' | 'Rejected' = 'Unknown';
  private stopFollowingConnection?: Unsubscribe;
  private stopWatch?: Unsubscribe;
  /**
   * Raised by `start` and by `stop`. If a start takes number 1 and `stop` makes it 2 while the
   * viewer is still being asked, the start sees 1 against 2 and leaves without a watch.
   */
  private runNumber = 0;

  constructor(private readonly connection: NetworkConnectionEventNotifier) {}

  get isReportingAllowed(): boolean {
    // By the notifier: its listeners may hear of a change before this class does, and send a request at once.
    return this.isAllowed && !this.connection.isWifiConnected;
  }

  /**
   * Reads the configuration on each call, so a switch made there counts from the next request or
   * network event on.
   */
  private get isAllowed(): boolean {
    return this.permission === 'Granted' && mw.configuration.locationReportingEnabled;
  }

  /**
   * Rejects when there is no geolocation service or the permission is refused; in both cases
   * nothing is followed.
   */
  async start(): Promise<void> {
    const runNumber = ++this.runNumber;
    const geolocation = await prepareGeolocation();
    await this.requestPermission(geolocation);
    const connectionType = await fetchConnectionType();
    // The viewer may take minutes to answer, and have signed out meanwhile.
    if (runNumber !== this.runNumber) return;

    this.track(geolocation, connectionType);
    // A repeated start would otherwise leave the earlier listener in place, and each network event
    // would restart the watch twice.
    this.stopFollowingConnection?.();
    this.stopFollowingConnection = platformServices.network.addEventListener(({ type }) => {
      this.track(geolocation, type);
    });
    // Not awaited: a slow first position does not hold up the start, and its failure is logged
    // inside.
    if (this.isAllowed && connectionType !== NetworkType.Wifi) void this.fetchFirstLocation(geolocation);
  }

  stop(): void {
    // Also needed when nothing is being followed yet, as it is what cancels a start that is still
    // waiting.
    this.runNumber += 1;
    this.stopFollowingConnection?.();
    this.stopFollowingConnection = undefined;
    this.stopTracking();
  }

  private async requestPermission(geolocation: GeolocationService): Promise<void> {
    if (this.permission === 'Unknown') {
      // If the question itself fails, the permission stays 'Unknown' and the next start asks
      // again.
      const isGranted = await geolocation.requestPermission();
      this.permission = isGranted ? 'Granted' : 'Rejected';
      Log.info(TAG, isGranted ? 'Geolocation permission granted' : 'Geolocation authorization rejected');
    } else {
      Log.info(TAG, `Geolocation authorization was already ${this.permission.toLowerCase()}`);
    }
    // Reached by a fresh refusal and by one remembered from an earlier start alike.
    if (this.permission === 'Rejected') throw new Error('Location permission not granted');
  }

  private track(geolocation: GeolocationService, connectionType: NetworkState['type']): void {
    // Comes before every check, so there is at most one watch, and none is left when Wi-Fi or a
    // missing permission ends the method early.
    this.stopTracking();
    if (connectionType === NetworkType.Wifi) return;
    if (!this.isAllowed) {
      Log.error(TAG, 'Unable to start location tracking - permission not granted');
      return;
    }
    const { locationDistanceFilter, locationCheckingInterval } = mw.configuration;
    // The interval is configured in seconds but handed over in milliseconds: 30 becomes 30000.
    this.stopWatch = geolocation.watch(
      { distanceFilter: locationDistanceFilter, intervalMs: locationCheckingInterval * SECOND_MS },
      (position) => {
        Log.debug(TAG, 'Current location:', position);
        this.location = position;
      },
      (error) => this.onWatchError(error),
    );
    Log.info(TAG, 'Location tracking started');
  }

  private onWatchError(error: unknown): void {
    Log.error(TAG, 'Failed to get current location:', error);
    // Other errors, such as a position that cannot be found for the moment, leave the watch
    // running.
    if (!isRecord(error) || error.code !== PERMISSION_DENIED) return;
    // With the permission rejected, `track` begins no new watch on later network events, and
    // `isReportingAllowed` turns false.
    this.permission = 'Rejected';
    this.location = undefined;
    this.stopTracking();
  }

  private stopTracking(): void {
    if (!this.stopWatch) return;
    this.stopWatch();
    this.stopWatch = undefined;
    Log.info(TAG, 'Location tracking stopped');
  }

  private async fetchFirstLocation(geolocation: GeolocationService): Promise<void> {
    try {
      this.location = await geolocation.getCurrentPosition();
      Log.debug(TAG, 'Initialized location to', this.location);
    } catch (error) {
      Log.error(TAG, 'Failed to get latest location - got error', error);
    }
  }
}

async function prepareGeolocation(): Promise<GeolocationService> {
  // The loader is optional: a platform without one yields `undefined` and takes the same path as
  // one whose loader finds nothing.
  const geolocation = await platformServices.loadGeolocation?.();
  if (!geolocation) {
    Log.error(TAG, 'GeolocationModule is not available');
    throw new MWError(MWErrorType.GeolocationSubscriptionError);
  }
  try {
    // A failure here is only logged, and the service is then used with the settings it has.
    geolocation.configure?.({ skipPermissionRequests: false, locationProvider: 'playServices' });
  } catch (error) {
    Log.error(TAG, 'Failed to initialize GeolocationModule:', error);
  }
  return geolocation;
}

async function fetchConnectionType(): Promise<NetworkState['type']> {
  try {
    return (await platformServices.network.fetch()).type;
  } catch (error) {
    Log.error(TAG, 'Failed to get connection type - got error', error);
    // An unknown connection counts as not being Wi-Fi, so the position is followed rather than
    // ignored.
    return NetworkType.None;
  }
}
