import { Log } from '../../core/log';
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

  /**
   * Only the full record says what the customer has bought by now, and how long a match really lasts: the guide in memory
   * may be hours old, and already have what follows, or nothing.
   */
  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject> {
    try {
      const listed = await mw.catalog.getEvent(channel, date);
      const event = await mw.catalog.getEventById(listed.id);
      if (event.start <= date) return event;
      return (await findOverrunning(() => mw.catalog.getPreviousEvent(listed), date)) ?? event;
    } catch (error) {
      const overrunning = await findOverrunning(() => this.getCurrentEvent(), date);
      if (overrunning) return overrunning;
      throw error;
    }
  }
}

type Lookup = () => Promise<EventObject> | EventObject | undefined;

async function findOverrunning(findEarlier: Lookup, date: Date): Promise<EventObject | undefined> {
  try {
    const earlier = await findEarlier();
    const event = earlier && (await mw.catalog.getEventById(earlier.id));
    return event && event.start <= date && date < event.end ? event : undefined;
  } catch (error) {
    Log.info('PPVLiveEventUpdater', 'What was on before is not known', error);
    return undefined;
  }
}
