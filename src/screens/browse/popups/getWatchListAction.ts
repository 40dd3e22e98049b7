import type { Translate } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import { changeWatchList } from '../actions/changeWatchList';
import type { MoreAction } from './MoreActionsPopup';

/** Nothing for what can't stand on that list. */
export function getWatchListAction(media: MediaObject, t: Translate): MoreAction | undefined {
  if (!media.isAllowedOnWatchList()) return undefined;
  return media.isOnWatchList
    ? {
        key: 'removeFromWatchList',
        text: t('mediaPlayer.removeFromWatchList'),
        icon: IconType.WatchlistSolid,
        onPress: () => void changeWatchList(media, false),
      }
    : {
        key: 'addToWatchList',
        text: t('mediaPlayer.addToWatchList'),
        icon: IconType.WatchlistStroke,
        onPress: () => void changeWatchList(media, true),
      };
}
