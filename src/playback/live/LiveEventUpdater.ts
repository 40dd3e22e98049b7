import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';

const LONGEST_BACKOFF_S = 3600;

/** Follows the programme that is on at a channel's playback position, in seconds since the epoch. */
export class LiveEventUpdater {
  private currentEvent: EventObject | undefined;
  private isUpdating = false;
  private isReleased = false;
  private failures = 0;
  private heldBackUntilMs = 0;

  constructor(
    private readonly channel: ChannelObject,
    /** Told the result of every lookup: no event when the guide has a gap or can't be reached. */
    private readonly onUpdate: (event: EventObject | undefined, position: number) => void,
  ) {}

  isUpdateNeeded(position: number): boolean {
    const event = this.currentEvent;
    const timeMs = position * SECOND_MS;
    return !event || timeMs < event.start.getTime() || timeMs > event.end.getTime();
  }

  /** Does nothing during a lookup, or for a growing time after a failed one: the next position comes in a second. */
  triggerUpdate(position: number): void {
    if (this.isUpdating || Date.now() < this.heldBackUntilMs || !this.isUpdateNeeded(position)) return;
    void this.update(position);
  }

  release(): void {
    this.isReleased = true;
  }

  private async update(position: number): Promise<void> {
    this.isUpdating = true;
    try {
      this.currentEvent = await mw.catalog.getEvent(this.channel, new Date(position * SECOND_MS));
      this.failures = 0;
    } catch (error) {
      const delayS = Math.min(LONGEST_BACKOFF_S, (this.failures++) ** 2 * 60 + 5);
      Log.warn('LiveEventUpdater', 'updateData failed', error, 'delay:', delayS);
      this.heldBackUntilMs = Date.now() + delayS * SECOND_MS;
      // The programme that has ended says nothing about the one that is on now.
      this.currentEvent = undefined;
    }
    this.isUpdating = false;
    if (!this.isReleased) this.onUpdate(this.currentEvent, position);
  }
}
