import type { MediaObject } from '../../../model/media/MediaObject';
import { tryToUnblockAllItems } from '../../../model/parental/parentalControl';
import { unlockedMedia } from '../../../model/parental/UnlockedMedia';
import { authorizeAdult } from './authorizeAdult';

/** Resolves with false unless the media may be watched now. */
export async function unlockMedia(media: MediaObject): Promise<boolean> {
  if (!unlockedMedia.isBlocked(media)) return true;
  if (!(await authorizeAdult())) return false;
  unlockedMedia.unlock(media);
  tryToUnblockAllItems();
  return true;
}
