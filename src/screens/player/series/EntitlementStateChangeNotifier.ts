import { CancelResponse } from '../../../core/cancellation';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { EntitlementState } from '../../../model/media/mediaTypes';
import type { OnDemandObject } from '../../../model/media/OnDemandObject';

const TAG = 'EntitlementStateChangeNotifier';

/** Most are settled within seconds. Each further wait is twice as long. */
const FIRST_CHECK_DELAY_MS = 5 * SECOND_MS;

export enum EntitlementStateChangeEvent {
  StateChanged = 0,
}

type Events = { [EntitlementStateChangeEvent.StateChanged]: [] };

/** A purchase may take a while to be settled. Asks again and again, and tells once when it is. */
export class EntitlementStateChangeNotifier<
  Media extends OnDemandObject = OnDemandObject,
> extends EventEmitter<Events> {
  static readonly defaultCheckDelayMs = 5 * MINUTE_MS;
  private started = false;
  /** What was under way at a stop has no say any more. */
  private run = 0;
  private cancelCheck?: () => void;

  constructor(
    /** Brings the state in the record itself up to date. */
    private readonly update: (media: Media) => Promise<void>,
    /** The longest. */
    private readonly checkDelayMs = EntitlementStateChangeNotifier.defaultCheckDelayMs,
  ) {
    super();
  }

  isStarted(): boolean {
    return this.started;
  }

  start(media: Media): void {
    this.stop();
    if (media.entitlementState !== EntitlementState.EntitlementInProgress) return;
    this.started = true;
    this.scheduleCheck(media, FIRST_CHECK_DELAY_MS);
  }

  stop(): void {
    this.run += 1;
    this.cancelCheck?.();
    this.started = false;
  }

  /** Asks at once, and goes on asking if the purchase isn't settled. Rejects when it can't be found out. */
  async refreshAndStart(media: Media): Promise<void> {
    this.stop();
    const { run } = this;
    await this.update(media);
    if (run !== this.run) throw new CancelResponse();
    this.start(media);
    if (!this.started) this.notify(EntitlementStateChangeEvent.StateChanged);
  }

  private scheduleCheck(media: Media, delayMs: number): void {
    this.cancelCheck = startTimer(Math.min(delayMs, this.checkDelayMs), () => void this.check(media, delayMs));
  }

  private async check(media: Media, delayMs: number): Promise<void> {
    const { run } = this;
    try {
      await this.update(media);
    } catch (error) {
      Log.error(TAG, 'Error getting entitlement state for', media, error);
    }
    if (run !== this.run) return;
    if (media.entitlementState === EntitlementState.EntitlementInProgress) {
      this.scheduleCheck(media, 2 * delayMs);
      return;
    }
    this.stop();
    this.notify(EntitlementStateChangeEvent.StateChanged);
  }
}
