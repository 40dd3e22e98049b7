import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { ALL_CHANNELS, ChannelListType } from '../../../services/profile/channelList';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import type { GuideChannels } from '../useGuideChannels';
import { chooseChannelList } from './channelFilters';

/** Tells a viewer who has no favourites how to get some, and leads back to all channels. */
export function EmptyChannelListPopup({ channels, channelList }: GuideChannels) {
  const { t } = useTranslation();
  if (channelList.type !== ChannelListType.Favorites || channels.length > 0) return null;
  // Favourites are found in the line-up. Either may not have been loaded yet.
  if (!mw.catalog.hasChannels() || mw.customer.getCurrentProfile().areFavoriteChannelsMissing()) return null;
  return (
    <MessagePopup
      visible
      title={t('emptyFavoritesChannelsPopup.title')}
      message={t('emptyFavoritesChannelsPopup.subtitle')}
      negativeLabel={t('emptyFavoritesChannelsPopup.close')}
      onClose={() => chooseChannelList(ALL_CHANNELS)}
    />
  );
}
