import { EventEmitter } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { PCDisableTimerEvent } from './profileEvents';

/** Timers stand still while a device sleeps, so the clock is looked at again and again. */
const LONGEST_WAIT_MS = 10 * MINUTE_MS;

/** While it runs, parental control is lifted. It comes back by itself. */
export class PCDisableTimer extends EventEmitter<Record<PCDisableTimerEvent, []>> {
  private readonly timer = new Timer();

  constructor(private stopDate?: Date) {
    super();
  }

  isRunning(): boolean {
    return this.stopDate !== undefined && this.stopDate.getTime() > steadyNowMs();
  }

  getStopDate(): Date | undefined {
    return this.stopDate;
  }

  /** Asking again meanwhile doesn't put the end off. */
  start(): void {
    if (this.isRunning()) return;
    this.stopDate = new Date(steadyNowMs() + mw.configuration.rearmDelay * SECOND_MS);
    this.notify(PCDisableTimerEvent.Start);
    this.resume();
  }

  stop(): void {
    this.reset();
    this.notify(PCDisableTimerEvent.Stop);
  }

  reset(): void {
    this.timer.stop();
    this.stopDate = undefined;
  }

  pause(): void {
    this.timer.stop();
  }

  resume(): void {
    if (!this.stopDate) return;
    const leftMs = this.stopDate.getTime() - steadyNowMs();
    if (leftMs <= 0) this.stop();
    else this.timer.start(() => this.resume(), Math.min(leftMs, LONGEST_WAIT_MS));
  }
}
