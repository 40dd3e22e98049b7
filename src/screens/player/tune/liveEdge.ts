import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { isEvent } from '../../../model/media/guards';
import type { Player } from '../../../playback/Player';

/** Closer to the end than this, a programme that still airs is as good as live. */
const TOLERANCE_S = 10;
/**
 * How far a stream may run behind the broadcast. One that ends earlier is that of a programme before, and holds only the
 * first moments of this one.
 */
const LONGEST_DELAY_MS = 2 * MINUTE_MS;

/** Whether a programme that is watched later than it airs has caught up with the broadcast, or will in that many seconds. */
export function isAtLiveEdge(player: Pick<Player, 'getCurrentMedia' | 'getParameters'>, aheadS = 0): boolean {
  const media = player.getCurrentMedia();
  const { position = 0, endPosition, ad } = player.getParameters();
  if (!isEvent(media) || !media.isNow || ad) return false;
  const isGrowing = media.start.getTime() + endPosition * SECOND_MS > broadcastNowMs() - LONGEST_DELAY_MS;
  return isGrowing && position > 0 && position + aheadS > endPosition - TOLERANCE_S;
}
