import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { doNothing } from '../../core/stableDefaults';
import { MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaUpdate } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { dateToEpoch, epochToDate } from '../positions';
import type { UpdateOptions } from './Updater';
import { Updater } from './Updater';

const TAG = 'LiveEventUpdater';

const LOOK_AHEAD_MS = MINUTE_MS;

/** Gets no value in a gap of the guide, and after a failed lookup. */
export type NewEventListener = (update?: MediaUpdate) => void;

/** Follows the programme at a channel's playback position, for one start. */
export class LiveEventUpdater extends Updater {
  /** What follows the programme that is on. Read once, shortly before that ends. */
  private following?: { readonly predecessor: EventObject; event?: EventObject };

  constructor(
    private readonly channel: ChannelObject,
    private onNewEvent: NewEventListener,
    /** The programme that is known to be on. */
    private currentEvent?: EventObject,
  ) {
    super();
  }

  /** A failed lookup leaves the last one in place. */
  getCurrentEvent(): EventObject | undefined {
    return this.currentEvent;
  }

  isUpdateNeeded(position: EpochSeconds): boolean {
    const event = this.currentEvent;
    const date = epochToDate(position);
    return !event || date > event.end || date < event.start;
  }

  /** Goes over to the next programme as soon as the stream is there. Without it, that has to be looked up first. */
  advance(position: EpochSeconds): void {
    const { currentEvent, following } = this;
    const date = epochToDate(position);
    if (!currentEvent) return;
    if (following?.predecessor !== currentEvent) {
      if (currentEvent.end.getTime() - date.getTime() < LOOK_AHEAD_MS) void this.lookAhead(currentEvent);
    } else if (
      following.event &&
      date > currentEvent.end &&
      date <= following.event.end &&
      !this.getUpdateInProgress()
    ) {
      this.currentEvent = following.event;
      this.onNewEvent({ event: following.event, changedPosition: dateToEpoch(date) });
    }
  }

  /** Does nothing during a lookup, or in the pause after a failed one: the next position comes in a second. */
  triggerUpdate(position: EpochSeconds, options?: UpdateOptions): void {
    if (!this.canUpdate()) return;
    this.waitForUpdate(position, options).catch((error: unknown) =>
      Log.error(TAG, 'Error while updating current event', error),
    );
  }

  /** Resolves after a failed lookup too. */
  waitForUpdate(position: EpochSeconds, options: UpdateOptions = {}): Promise<void> {
    if (!options.force && !this.isUpdateNeeded(position)) return Promise.resolve();
    const date = epochToDate(position);
    Log.info(TAG, 'waitForUpdate: update event', position, date);
    return this.update(date, options);
  }

  /** An update in flight runs to its end, but its result reaches nobody. */
  release(): void {
    this.onNewEvent = doNothing;
  }

  protected loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | undefined> {
    return mw.catalog.getEvent(channel, date);
  }

  protected async updateData(date: Date, options: UpdateOptions): Promise<void> {
    const event = await this.loadCurrentEvent(this.channel, date);
    const changed = !this.currentEvent?.equals(event);
    this.currentEvent = event;
    Log.info(TAG, 'updateData: getCurrentEvent: update success', changed, event);
    if (!changed && !options.force) return;
    const { scheduledOnPositionChangeRequest: updatedOnPositionChangeRequest = false } = options;
    this.onNewEvent(event && { event, changedPosition: dateToEpoch(date), updatedOnPositionChangeRequest });
  }

  private async lookAhead(predecessor: EventObject): Promise<void> {
    const following: typeof this.following = { predecessor };
    this.following = following;
    try {
      following.event = await mw.catalog.getNextEvent(predecessor);
    } catch (error) {
      Log.info(TAG, 'What follows is not known yet', error);
    }
  }

  protected onFailure(): void {
    this.onNewEvent();
  }
}
