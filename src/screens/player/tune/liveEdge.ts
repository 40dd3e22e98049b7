import { isEvent } from '../../../model/media/guards';
import type { Player } from '../../../playback/Player';

/** Closer to the end than this, a programme that still airs is as good as live. */
const TOLERANCE_S = 10;

/** Whether a programme that is watched later than it airs has caught up with the broadcast, or will in that many seconds. */
export function isAtLiveEdge(player: Pick<Player, 'getCurrentMedia' | 'getParameters'>, aheadS = 0): boolean {
  const media = player.getCurrentMedia();
  const { position = 0, endPosition, ad } = player.getParameters();
  return isEvent(media) && media.isNow && !ad && position > 0 && position + aheadS > endPosition - TOLERANCE_S;
}
