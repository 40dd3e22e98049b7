import type { MediaObject } from '../../../model/media/MediaObject';
import { tryToUnblockAllItems } from '../../../model/parental/parentalControl';
import { unlockedMedia } from '../../../model/parental/UnlockedMedia';
import { authorizeAdult } from './authorizeAdult';

/** Resolves with false unless the media may be watched now. */
export async function unlockMedia(media: MediaObject, signal?: AbortSignal): Promise<boolean> {
  if (!unlockedMedia.isBlocked(media)) return true;
  if (!(await authorizeAdult(signal))) return false;
  unlockedMedia.unlock(media);
  tryToUnblockAllItems();
  return true;
}
