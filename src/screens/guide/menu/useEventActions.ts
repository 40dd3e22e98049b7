import { AppRoutes } from '../../../core/AppRoutes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { EventObject } from '../../../model/media/EventObject';
import { ContentLocation } from '../../../playback/playerEvents';
import { addToWatchList, removeFromWatchList } from '../../../services/media/viewerLists';
import { ALL_CHANNELS, ChannelListType } from '../../../services/profile/channelList';
import { openMediaDetails } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { LaunchRequest } from '../../../ui/frame/PlayRequest';
import { findScreen } from '../../../ui/frame/screenTable';
import { usePlayerLauncher } from '../../../ui/frame/usePlayerLauncher';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MoreAction } from '../../browse/popups/MoreActionsPopup';
import { Action, getFavoritesActions, getWatchListActions } from '../../player/launcher/mediaActions';

const contentLocation = ContentLocation.EPG;

/**
 * What the viewer can do with a programme of the guide. Whatever opens a screen leaves the menu to be closed by that, so
 * that a viewer who is refused, or turns back at a question, still has it.
 */
export function useEventActions(event: EventObject, close: () => void): readonly MoreAction[] {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const startPlayback = usePlayerLauncher();
  const { channelId, isNow, isPast, isRecorded, hasTstv } = event;
  const isSubscribed = mw.catalog.getChannelById(channelId)?.isSubscribed;
  const [watchListAction] = getWatchListActions(event);
  const [favoritesAction] = getFavoritesActions(channelId);
  const play = (request: Pick<LaunchRequest, 'media' | 'tvScreenParams'>) => () =>
    startPlayback({ ...request, contentLocation } as LaunchRequest);
  const andClose = (change: () => Promise<void>) => () => {
    close();
    change().catch((error) => Log.error('EpgScreen', 'A list of the viewer could not be changed', error));
  };

  const actions: (MoreAction | false)[] = [
    isNow &&
      isSubscribed === true && {
        key: 'watchLive',
        text: t('epg.watchLive'),
        icon: IconType.GoToLive,
        onPress: play({ tvScreenParams: { channelId } }),
      },
    isPast &&
      isRecorded && {
        key: 'watchRecording',
        text: t('epg.watchRecording'),
        icon: IconType.Play,
        onPress: play({ media: event }),
      },
    findScreen(AppRoutes.MediaDetail) !== undefined && {
      key: 'moreInfo',
      text: t('epg.moreInfo'),
      icon: IconType.MoreInfo,
      onPress: () => openMediaDetails(navigation, event.id, event.getType(), contentLocation, event.vendor),
    },
    hasTstv &&
      isSubscribed === true && {
        key: 'restart',
        text: t(isPast ? 'epg.goBack' : 'epg.restart'),
        icon: isPast ? IconType.Play : IconType.Restart,
        onPress: play({ media: event }),
      },
    watchListAction === Action.AddToWatchlist && {
      key: 'addToWatchList',
      text: t('epg.watchlist'),
      icon: IconType.WatchlistStroke,
      onPress: andClose(() => addToWatchList(event)),
    },
    watchListAction === Action.RemoveFromWatchlist && {
      key: 'removeFromWatchList',
      text: t('epg.watchlist'),
      icon: IconType.WatchlistSolid,
      onPress: andClose(() => removeFromWatchList(event)),
    },
    favoritesAction === Action.AddToFavorites && {
      key: 'addToFavorites',
      text: t('epg.favoriteChannel'),
      icon: IconType.FavoriteChannelStroke,
      onPress: andClose(() => mw.customer.getCurrentProfile().addFavoriteChannel(channelId)),
    },
    favoritesAction === Action.RemoveFromFavorites && {
      key: 'removeFromFavorites',
      text: t('epg.favoriteChannel'),
      icon: IconType.FavoriteChannelSolid,
      onPress: andClose(() => removeFavorite(channelId)),
    },
  ];
  return actions.filter((action) => action !== false);
}

/** A viewer who is watching the channel would lose it from the guide, and so gets all channels. */
async function removeFavorite(channelId: string): Promise<void> {
  const profile = mw.customer.getCurrentProfile();
  const { type } = await profile.getCurrentChannelList();
  await profile.removeFavoriteChannel(channelId);
  if (type === ChannelListType.Favorites && (await profile.getLastPlayedChannelId()) === channelId) {
    await profile.setCurrentChannelList(ALL_CHANNELS);
  }
}
