import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { tryToUnblockAllItems } from '../../../model/parental/parentalControl';
import { unlockedMedia } from '../../../model/parental/UnlockedMedia';
import { authorizeAdult } from './authorizeAdult';
import { describeRearmDelay } from './describeRearmDelay';

/** Resolves with false unless the media may be watched now. */
export async function unlockMedia(media: MediaObject, signal?: AbortSignal): Promise<boolean> {
  if (!unlockedMedia.isBlocked(media)) return true;
  if (!(await authorizeAdult({ signal, message: tellOfOthers() }))) return false;
  unlockedMedia.unlock(media);
  tryToUnblockAllItems();
  return true;
}

/** One PIN may open everything for hours, and whoever types it should know. */
function tellOfOthers(): string | undefined {
  const { unblockAllItemsEnabled } = mw.configuration;
  return unblockAllItemsEnabled ? t('unlock.opensAll', { time: describeRearmDelay() }) : undefined;
}
