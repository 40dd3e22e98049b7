import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import type { NetworkConnectionEventNotifier } from '../../../platform/NetworkConnectionEventNotifier';
import { NetworkConnectionEvent } from '../../../platform/platformEvents';
import type { BackOffice } from '../BackOffice';
import { lastAnswers } from '../lastAnswers';
import { fetchCountryCode } from './fetchCountryCode';
import { LocationReportingService } from './LocationReportingService';
import type { SSOLocationEvents } from './locationEvents';
import { SSOLocationEvent } from './locationEvents';
import { nativeLocationModule } from './nativeLocationModule';

const TAG = 'SSOLocationService';

/** A browser lets the viewer ignore its question. An answer that comes later still starts the tracking. */
const PERMISSION_WAIT_MS = 5 * SECOND_MS;

/** Knows the viewer's country, and starts and stops whatever tells the back office the device's position. */
export class SSOLocationService extends EventEmitter<SSOLocationEvents> {
  private readonly locationReportingService = new LocationReportingService();
  private readonly networkListeners: Unsubscribe[] = [];
  /** From `initialize` to `uninitialize`. Whatever was begun for an earlier run is dropped when it arrives. */
  private run?: { readonly url: string | undefined; readonly network: NetworkConnectionEventNotifier };
  private countryCode: string | null = null;

  /** Never rejects. Without a URL the country stays unknown. */
  async initialize(
    url: string | undefined,
    network: NetworkConnectionEventNotifier,
    backOffice: Pick<BackOffice, 'parametersSet' | 'on'>,
  ): Promise<void> {
    Log.info(TAG, `Initialize. Url: ${url}`);
    const run = { url, network };
    this.run = run;
    // That of the last start will do until the service has answered.
    this.countryCode = lastAnswers.find(`country ${url}`) ?? null;
    this.connectListeners();
    await waitAtMost(PERMISSION_WAIT_MS, initializeNativeLocation(network));
    if (this.run === run) await this.refreshCountryCode();
    if (this.run === run) this.locationReportingService.initialize(backOffice);
  }

  uninitialize(): void {
    Log.debug(TAG, 'Uninitialize');
    this.run = undefined;
    this.disconnectListeners();
    nativeLocationModule.uninitialize();
    this.locationReportingService.uninitialize();
    this.countryCode = null;
  }

  getCountryCode(): string | null {
    return this.countryCode;
  }

  /** Call it again whenever the network notifier may have been cleared. It never listens twice. */
  connectListeners(): void {
    this.disconnectListeners();
    if (!this.run?.url) return;
    const { network } = this.run;
    this.networkListeners.push(
      network.on(NetworkConnectionEvent.WifiStateChanged, () => {
        Log.debug(TAG, `Wifi state changed. Connected: ${network.isWifiConnected}`);
      }),
      network.on(NetworkConnectionEvent.NetworkConnected, () => void this.refreshCountryCode()),
    );
  }

  private disconnectListeners(): void {
    for (const unsubscribe of this.networkListeners.splice(0)) unsubscribe();
  }

  private async refreshCountryCode(): Promise<void> {
    const { run } = this;
    if (!run?.url) return;
    const code = await fetchCountryCode(run.url);
    if (this.run !== run) return;
    Log.info(TAG, `Setting country code: ${code}`);
    this.countryCode = code;
    if (code) lastAnswers.notes?.set(`country ${run.url}`, { answer: code, isPersonal: false });
    this.notify(SSOLocationEvent.CountryCodeChanged);
  }
}

async function initializeNativeLocation(network: NetworkConnectionEventNotifier): Promise<void> {
  try {
    await nativeLocationModule.initialize(network);
  } catch (error) {
    if (isErrorOfType(error, MWErrorType.LocationReportingDisabled)) Log.info(TAG, 'Native location is disabled');
    else Log.error(TAG, 'Failed to initialize native location module', error);
  }
}

export const locationService = new SSOLocationService();
