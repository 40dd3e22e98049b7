import { t } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { addToWatchList, removeFromWatchList } from '../../../services/media/viewerLists';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** For a button, whose icon shows the list as it is: it stays as it was after a failure, and the viewer is told why. */
export async function changeWatchList(media: MediaObject, isWanted: boolean): Promise<void> {
  const isDone = await (isWanted ? addToWatchList(media) : removeFromWatchList(media));
  if (!isDone) showToast({ icon: IconType.WarningCircle, message: t('common.watchListFailed') });
}
