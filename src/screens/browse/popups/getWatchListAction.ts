import type { Translate } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';
import { changeWatchList } from '../actions/changeWatchList';
import type { MoreAction } from './MoreActionsPopup';

/** Nothing for what can't stand on that list. */
export function getWatchListAction(media: MediaObject, t: Translate): MoreAction | undefined {
  if (!media.isAllowedOnWatchList()) return undefined;
  const change = async (isWanted: boolean) => {
    // A big screen's button stays, and changes. The menu of a touch device is gone by then.
    if (!(await changeWatchList(media, isWanted)) || isBigScreen) return;
    showToast({
      icon: IconType.CheckGreen,
      message: t(isWanted ? 'common.watchListAdded' : 'common.watchListRemoved'),
    });
  };
  return media.isOnWatchList
    ? {
        key: 'removeFromWatchList',
        text: t('mediaPlayer.removeFromWatchList'),
        icon: IconType.WatchlistSolid,
        onPress: () => void change(false),
      }
    : {
        key: 'addToWatchList',
        text: t('mediaPlayer.addToWatchList'),
        icon: IconType.WatchlistStroke,
        onPress: () => void change(true),
      };
}
