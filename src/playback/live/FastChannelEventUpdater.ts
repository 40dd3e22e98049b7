import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { LiveEventUpdaterWithTimer } from './LiveEventUpdaterWithTimer';

/** A fast channel is off air between its programmes, so a gap in the guide is an answer and not a failure. */
export class FastChannelEventUpdater extends LiveEventUpdaterWithTimer {
  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | undefined> {
    try {
      return await super.loadCurrentEvent(channel, date);
    } catch (error) {
      Log.info('FastChannelEventUpdater', 'Could not get current event', error);
      if (isErrorOfType(error, MWErrorType.EPGEventNotFound)) return undefined;
      throw error;
    }
  }

  protected override getMinTrackDelayMS(): number {
    return MINUTE_MS;
  }
}
