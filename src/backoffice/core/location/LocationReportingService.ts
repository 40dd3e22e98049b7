/*
 * Sends the position once as soon as the session's parameters are set, then again at the
 * configured interval. `initialize` either starts at once or waits for the event, and
 * `uninitialize` ends both the waiting and the timer. A failed report is logged and does not stop
 * the later ones.
 */
import type { Unsubscribe } from '../../../core/EventEmitter';
import { isNotSupportedError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { Timer } from '../../../core/Timer';
import { SECOND_MS } from '../../../core/time';
import type { BackOffice } from '../BackOffice';
import { BackOfficeEvent } from '../backOfficeEvents';
import { boProxy } from '../boProxy';

const TAG = 'LocationReportingService';

/** Tells the back office the position at the interval that the operator has set, once there is a session. */
export class LocationReportingService {
  private readonly timer = new Timer(true);
  private stopListening?: Unsubscribe;

  initialize(backOffice: Pick<BackOffice, 'parametersSet' | 'on'>): void {
    // A second call replaces the listener of the first; otherwise one event would start the
    // updates twice.
    this.stopListening?.();
    if (backOffice.parametersSet) this.startUpdating();
    else this.stopListening = backOffice.on(BackOfficeEvent.ParametersSet, () => this.startUpdating());
  }

  uninitialize(): void {
    // Without this, parameters that are set after the end would start the timer again.
    this.stopListening?.();
    Log.info(TAG, 'Location updates are stopped');
    this.timer.stop();
  }

  async sendLocation(): Promise<void> {
    try {
      await boProxy.bo.sendLocation();
      Log.info(TAG, 'Location updated successfully');
    } catch (error) {
      // A back office that does not support location reports is no error, so nothing is logged for
      // it.
      if (!isNotSupportedError(error)) Log.error(TAG, 'Location updating failed', error);
    }
  }

  private startUpdating(): void {
    const seconds = mw.configuration.locationForceUpdateInterval;
    // Written as a negation so that `undefined` and `NaN` also end here; `seconds <= 0` would let
    // both through.
    if (!(seconds > 0)) {
      Log.info(TAG, 'No time interval specified for location updating - location reporting will not start');
      return;
    }
    Log.info(TAG, `Starting location updates every ${seconds} seconds`);
    // The timer first fires after a whole interval, so the first report is sent separately. With
    // 600 seconds and a start at minute 1, reports go out at minutes 1, 11 and 21.
    void this.sendLocation();
    this.timer.start(() => void this.sendLocation(), seconds * SECOND_MS);
  }
}
