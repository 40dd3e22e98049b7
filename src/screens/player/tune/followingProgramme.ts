import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { ports } from '../../../ui/frame/ports';

/**
 * What a viewer watches after a programme that was played later than it aired: the next one, or `live` where that can't
 * be replayed. `refused` when they didn't give the PIN for it.
 */
export async function findFollowingProgramme(ended: EventObject): Promise<EventObject | 'live' | 'refused'> {
  try {
    const next = await mw.catalog.getNextEvent(ended);
    if (!next.hasTstv) return 'live';
    return !next.isBlocked() || (await ports.unlock(next)) ? next : 'refused';
  } catch (error) {
    Log.warn('Tuner', 'The next programme can’t be replayed', error);
    return 'live';
  }
}
