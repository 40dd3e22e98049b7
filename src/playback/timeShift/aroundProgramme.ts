import { mw } from '../../core/mw';
import { doNothing } from '../../core/stableDefaults';
import { SECOND_MS } from '../../core/time';
import { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isNothingLocked } from '../../model/parental/PCPolicy';
import { unlockedMedia } from '../../model/parental/UnlockedMedia';

/** The clocks of guide and recorder differ, and a lock isn't to cut off the last words. */
export const OPEN_AROUND_PROGRAMME_MS = 10 * SECOND_MS;

/** A recording may outlast its channel, of which the guide knows nothing then. */
export function findChannel({ channelId }: EventObject): ChannelObject {
  return mw.catalog.getChannelById(channelId) ?? new ChannelObject(channelId, '', '', 0);
}

/** Whether that moment is over the end of the programme, and what follows there takes a PIN. */
export async function isLockedBehind(programme: EventObject, timeMs: number): Promise<boolean> {
  if (isNothingLocked() || timeMs < programme.end.getTime()) return false;
  const channel = findChannel(programme);
  const next = await mw.catalog.getEvent(channel, new Date(timeMs + OPEN_AROUND_PROGRAMME_MS)).catch(doNothing);
  return next?.isBlocked() ?? unlockedMedia.isBlocked(channel);
}
