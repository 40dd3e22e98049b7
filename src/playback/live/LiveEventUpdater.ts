import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isPCDisabled } from '../../model/parental/PCPolicy';
import { unlockedMedia } from '../../model/parental/UnlockedMedia';
import type { BlockStatus, MediaUpdate } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { dateToEpoch, epochToDate } from '../positions';
import { EventUpdaterEvents } from './EventUpdaterEvents';
import type { UpdateOptions } from './Updater';
import { Updater } from './Updater';

const TAG = 'LiveEventUpdater';

export interface PCManager {
  isPCBlocked(): boolean;
  changePCStatus(status: BlockStatus): Promise<void>;
}

/** Gets no value in a gap of the guide, and after a failed lookup. */
export type NewEventListener = (update?: MediaUpdate) => void;

export interface LiveEventUpdaterOptions {
  readonly channel: ChannelObject | undefined;
  /** The programme that is known to be on. */
  readonly event?: EventObject;
  readonly pcManager: PCManager;
  readonly onNewEPGEvent: NewEventListener;
}

interface Events {
  [EventUpdaterEvents.NewEvent]: Parameters<NewEventListener>;
}

/** Follows the programme at a channel's playback position, for one start, and has parental control judge each one. */
export class LiveEventUpdater extends Updater<Events> {
  private readonly channel: ChannelObject | undefined;
  private readonly pcManager: PCManager;
  private currentEvent: EventObject | undefined;
  /** The last verdict on a programme that is not known; none since one was. */
  private unknownVerdict: boolean | undefined;

  constructor({ channel, event, pcManager, onNewEPGEvent }: LiveEventUpdaterOptions) {
    super();
    this.channel = channel;
    this.currentEvent = event;
    this.pcManager = pcManager;
    this.on(EventUpdaterEvents.NewEvent, onNewEPGEvent);
    this.on(EventUpdaterEvents.NewEvent, (update) => this.updatePCBlocked(update?.event));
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

  /** For when the locks have changed, and not the programme. */
  judgeAgain(): void {
    this.updatePCBlocked(this.currentEvent);
  }

  /** Whether to block what plays now, while the guide doesn't tell it. The same verdict again undoes no unlock. */
  judgeUnknownProgramme(): boolean {
    const { channel, currentEvent } = this;
    // Adult programmes can be protected without parental control, and what follows one may be another.
    const isSuspect = !isPCDisabled() || Boolean(channel?.isBlocked() || currentEvent?.isBlocked());
    const blocked = isSuspect && !(channel && unlockedMedia.has(channel));
    const isNews = blocked !== this.unknownVerdict;
    this.unknownVerdict = blocked;
    return isNews ? blocked : this.pcManager.isPCBlocked();
  }

  protected loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | undefined> {
    return mw.catalog.getEvent(channel, date);
  }

  protected async updateData(date: Date, options: UpdateOptions): Promise<void> {
    if (!this.channel) {
      Log.error(TAG, 'updateData: Channel not set');
      throw new MWError(MWErrorType.InvalidParameter, 'Channel not set');
    }
    Log.info(TAG, 'updateData: getCurrentEvent');
    const event = await this.loadCurrentEvent(this.channel, date);
    const changed = !this.currentEvent?.equals(event);
    this.currentEvent = event;
    Log.info(TAG, 'updateData: getCurrentEvent: update success', changed, event);
    if (changed || options.force) this.triggerNewEPGEventNotification(date, event, options);
  }

  protected handleError(error: unknown): void {
    Log.error(TAG, 'handleError', error);
    this.notify(EventUpdaterEvents.NewEvent);
  }

  protected triggerNewEPGEventNotification(date = new Date(), event?: EventObject, options: UpdateOptions = {}): void {
    if (!event) {
      Log.info(TAG, 'triggerNewEPGEventNotification: no event data', EventUpdaterEvents.NewEvent);
      this.notify(EventUpdaterEvents.NewEvent);
      return;
    }
    const update: MediaUpdate = {
      event,
      changedPosition: dateToEpoch(date),
      updatedOnPositionChangeRequest: options.scheduledOnPositionChangeRequest ?? false,
    };
    Log.info(TAG, 'triggerNewEPGEventNotification:', EventUpdaterEvents.NewEvent, update);
    this.notify(EventUpdaterEvents.NewEvent, update);
  }

  private updatePCBlocked(event: EventObject | undefined): void {
    const blocked = event ? event.isBlocked() : this.judgeUnknownProgramme();
    if (event) this.unknownVerdict = undefined;
    this.setPCBlocked(blocked, event).catch((error: unknown) =>
      Log.error(TAG, `updatePCBlocked: ${blocked ? 'blocking' : 'unblocking'} failed`, error),
    );
  }

  private setPCBlocked(blocked: boolean, event: EventObject | undefined): Promise<void> {
    return this.pcManager.changePCStatus({ event, blocked, channel: this.channel });
  }
}
