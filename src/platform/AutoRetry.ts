import { SECOND_MS } from '../core/time';
import { startTimer } from '../core/timers';
import { isOnline } from './network';
import { platformServices } from './platformServices';

const FIRST_PAUSE_MS = 2 * SECOND_MS;
const LONGEST_PAUSE_MS = 30 * SECOND_MS;

const growingPause = (attempts: number) => Math.min(FIRST_PAUSE_MS * 2 ** attempts, LONGEST_PAUSE_MS);

/** Up to a quarter shorter, or every device that an outage has stopped would come back in the same second. */
export const spreadOut = (pauseMs: number) => pauseMs * (0.75 + Math.random() / 4);

/** Tries again after a pause that grows with each attempt, and at once when the network returns. */
export class AutoRetry {
  private attempts = 0;
  private readonly cleanups: (() => void)[] = [];

  constructor(
    private readonly retry: () => void,
    /** In milliseconds, by how often it has been tried again already. */
    private readonly pauseAfter: (attempts: number) => number = growingPause,
  ) {}

  schedule(): void {
    this.cancel();
    const run = () => {
      this.cancel();
      this.attempts += 1;
      this.retry();
    };
    this.cleanups.push(
      startTimer(spreadOut(this.pauseAfter(this.attempts)), run),
      platformServices.network.addEventListener((state) => isOnline(state) && run()),
    );
  }

  cancel(): void {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
  }

  /** The trouble is over: the next one starts with a short pause again. */
  reset(): void {
    this.cancel();
    this.attempts = 0;
  }
}
