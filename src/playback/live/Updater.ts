import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';

const TAG = 'Updater';

const LONGEST_BACKOFF_S = 3600;

export interface UpdateOptions {
  /** Runs although nothing seems to have changed, and announces the result even when nothing has. */
  readonly force?: boolean;
  /** The update serves a seek or a skip. */
  readonly scheduledOnPositionChangeRequest?: boolean;
}

/** Runs one update at a time, and after failures asks for a growing pause. */
export abstract class Updater {
  /** The end of the pause. */
  protected timestamp: Date | undefined;
  /** Failures in a row. */
  private requestsCount = 0;
  private updateInProgress: Promise<void> | undefined;

  /** Waits for its turn, but not for the end of a pause. Never rejects. */
  update(date: Date, options: UpdateOptions = {}): Promise<void> {
    if (this.updateInProgress) return this.updateInProgress.then(() => this.update(date, options));
    this.updateInProgress = this.updateData(date, options)
      .then(
        () => this.resetBackoff(),
        (error: unknown) => {
          this.backOff(error);
          this.onFailure();
        },
      )
      .finally(() => {
        this.updateInProgress = undefined;
      });
    return this.updateInProgress;
  }

  /** In the pause after a failure. */
  get isResting(): boolean {
    return !this.updateInProgress && this.timestamp !== undefined && Date.now() < this.timestamp.getTime();
  }

  canUpdate(): boolean {
    if (this.updateInProgress) {
      Log.debug(TAG, 'canUpdate: blocked because update in progress');
      return false;
    }
    if (this.isResting) {
      Log.debug(TAG, 'canUpdate: update delayed until', this.timestamp);
      return false;
    }
    return true;
  }

  getUpdateInProgress(): Promise<void> | undefined {
    return this.updateInProgress;
  }

  protected abstract updateData(date: Date, options: UpdateOptions): Promise<void>;

  protected abstract onFailure(): void;

  private backOff(error: unknown): void {
    const delayS = Math.min(LONGEST_BACKOFF_S, this.requestsCount ** 2 * 60 + 5);
    this.requestsCount++;
    this.timestamp = new Date(Date.now() + delayS * SECOND_MS);
    Log.error(TAG, 'updateData failed', error, 'delay:', delayS);
  }

  private resetBackoff(): void {
    this.requestsCount = 0;
    this.timestamp = undefined;
  }
}
