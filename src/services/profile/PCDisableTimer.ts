import { EventEmitter } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { PCDisableTimerEvent } from './profileEvents';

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
    if (this.stopDate) this.timer.startAt(() => this.stop(), this.stopDate.getTime());
  }
}
