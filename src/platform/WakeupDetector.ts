import { EventEmitter } from '../core/EventEmitter';
import { Log } from '../core/log';
import { Timer } from '../core/Timer';
import { MINUTE_MS } from '../core/time';
import type { WakeupDetectorEvents } from './platformEvents';
import { WakeupDetectorEvent } from './platformEvents';

const TAG = 'WakeupDetector';

const CHECK_PERIOD_MS = MINUTE_MS;
const SLEEP_THRESHOLD_MS = 5 * CHECK_PERIOD_MS;

/** Notices that the device has slept by a check that comes far too late. It checks only while somebody listens. */
export class WakeupDetector extends EventEmitter<WakeupDetectorEvents> {
  private readonly timer = new Timer(true);
  private lastCheckTimestamp = Date.now();
  private stopTimestamp = this.lastCheckTimestamp;

  constructor() {
    super({ onAnyListeners: () => this.start(), onNoListeners: () => this.stop() });
  }

  get started(): boolean {
    return this.timer.isRunning();
  }

  hasJustWokenUp(): boolean {
    return Date.now() - this.lastCheckTimestamp > SLEEP_THRESHOLD_MS;
  }

  uninitialize(): void {
    this.stop();
  }

  private start(): void {
    if (this.started) return;
    Log.info(TAG, 'start');
    // Time without listeners is no sleep. A sleep right before it still counts, and is reported to the next listener.
    this.lastCheckTimestamp += Date.now() - this.stopTimestamp;
    this.timer.start(() => this.check(), CHECK_PERIOD_MS);
  }

  private stop(): void {
    if (!this.started) return;
    Log.info(TAG, 'stop');
    this.timer.stop();
    this.stopTimestamp = Date.now();
  }

  private check(): void {
    if (this.hasJustWokenUp()) {
      Log.info(TAG, 'notifyAwakening');
      this.notify(WakeupDetectorEvent.Wakeup);
    }
    this.lastCheckTimestamp = Date.now();
  }
}
