import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { ports } from '../../../ui/frame/ports';

/**
 * What a viewer watches after a stream that was played later than it aired: the programme behind the one with which it
 * ended, or `live` where that can't be replayed. `refused` when they didn't give the PIN for it.
 */
export async function findFollowingProgramme(
  last: EventObject,
  /** The stream held only its first moments. */
  hasJustBegun: boolean,
): Promise<EventObject | 'live' | 'refused'> {
  try {
    const next = hasJustBegun ? last : await mw.catalog.getNextEvent(last);
    if (!next.hasTstv) return 'live';
    return !next.isBlocked() || (await ports.unlock(next)) ? next : 'refused';
  } catch (error) {
    Log.warn('Tuner', 'The next programme can’t be replayed', error);
    return 'live';
  }
}
