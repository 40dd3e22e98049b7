import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import type { EASAlert } from '../../services/alerts/alertEvents';
import { EASPlayerManager } from './EASPlayerManager';

const TAG = 'EASAlertModal';

export interface AlertStatus {
  /** On screen now. */
  readonly alert?: EASAlert;
  /** So many seconds must pass before the viewer may close it. */
  readonly lockedS: number;
}

const NOTHING: AlertStatus = { lockedS: 0 };

/** Decides which alert is on screen, and for how long. It outlives the screens that draw it. */
export class AlertPresenter {
  private readonly changes = new EventEmitter<{ changed: [] }>();
  private readonly sounds = new EASPlayerManager();
  private readonly lockTimer = new Timer();
  private readonly autoCloseTimer = new Timer();
  private status = NOTHING;

  readonly getStatus = (): AlertStatus => this.status;

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('changed', listener);

  /** Only if the screen is free: whatever comes meanwhile follows when the present alert is closed. */
  readonly showFirst = (): void => {
    if (this.status.alert) return;
    const { firstAlert } = mw.eas;
    if (firstAlert) this.show(firstAlert);
  };

  /** The viewer gets the full time again. What says something else is announced like a new alert, with its sounds. */
  readonly onAlertUpdated = (updated: EASAlert): void => {
    const { alert } = this.status;
    if (updated.id !== alert?.id) return;
    Log.debug(TAG, 'EAS alert', alert.id, 'has been updated - reseting closing timer');
    if (JSON.stringify(updated.infos) === JSON.stringify(alert.infos)) this.present(alert);
    else this.show(updated);
  };

  /** For the viewer, who may have to wait. */
  readonly close = (): void => {
    if (this.status.lockedS === 0) this.closeAtOnce();
  };

  private closeAtOnce(): void {
    const { alert } = this.status;
    if (!alert) return;
    this.stopTimers();
    Log.debug(TAG, 'Confirming that EAS alert', alert.id, 'was viewed');
    const next = mw.eas.confirmViewed(alert);
    if (next) {
      this.show(next);
      return;
    }
    Log.debug(TAG, 'There are no more queued EAS alerts - closing the modal');
    void this.sounds.stop();
    this.setStatus(NOTHING);
  }

  private show(alert: EASAlert): void {
    Log.debug(TAG, 'Showing new EAS alert', alert.id);
    this.present(alert);
    void this.sounds.start(alert);
  }

  private present(alert: EASAlert): void {
    const { alertPreventClosingTimeout: preventS, alertAutoCloseTimeout: autoCloseS } = mw.configuration;
    this.stopTimers();
    this.lock(alert, Math.max(0, preventS));
    // Never by the alert's own end: with a wrong clock nobody would see it.
    if (autoCloseS <= 0) return;
    Log.debug(TAG, 'EAS alert popup will be closed automatically in', autoCloseS, 'seconds');
    this.autoCloseTimer.startAt(() => this.closeAtOnce(), steadyNowMs() + autoCloseS * SECOND_MS);
  }

  private stopTimers(): void {
    this.lockTimer.stop();
    this.autoCloseTimer.stop();
  }

  private lock(alert: EASAlert, lockedS: number): void {
    this.setStatus({ alert, lockedS });
    if (lockedS > 0) this.lockTimer.start(() => this.lock(alert, Math.max(0, lockedS - 1)), SECOND_MS);
  }

  private setStatus(status: AlertStatus): void {
    this.status = status;
    this.changes.notify('changed');
  }
}
