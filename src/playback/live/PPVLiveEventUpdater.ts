import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { EpochSeconds } from '../positions';
import { epochToDate } from '../positions';
import { LiveEventUpdaterWithTimer } from './LiveEventUpdaterWithTimer';

export class PPVLiveEventUpdater extends LiveEventUpdaterWithTimer {
  /** A stream runs behind the clock, and must not be stopped for the event before the one that was bought. */
  override isUpdateNeeded(position: EpochSeconds): boolean {
    const event = this.getCurrentEvent();
    return !event || epochToDate(position) > event.end;
  }

  /** Only the full record says what the customer has bought by now. */
  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject> {
    const { id } = await mw.catalog.getEvent(channel, date);
    return mw.catalog.getEventById(id);
  }
}
