import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { addToWatchList, removeFromWatchList } from '../../../services/media/viewerLists';
import { ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';
import { offerSignIn } from '../popups/offerSignIn';

/**
 * For a button, whose icon shows the list as it is: it stays as it was after a failure, and the viewer is told why. Answers
 * whether it was done.
 */
export async function changeWatchList(media: MediaObject, isWanted: boolean): Promise<boolean> {
  if (isWanted && mw.customer.isAnonymous) {
    await offerSignIn();
    return false;
  }
  // Others in the household may have it there.
  if (!isWanted && mw.configuration.areListsShared && !(await ports.mayTakeAway(media))) return false;
  const isDone = await (isWanted ? addToWatchList(media) : removeFromWatchList(media));
  if (!isDone) tellOfListFailure();
  return isDone;
}

/** Of any list of the viewer's. */
export function tellOfListFailure(): void {
  showToast({ icon: IconType.WarningCircle, message: t('common.watchListFailed') });
}
