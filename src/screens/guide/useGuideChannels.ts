import { useEffect } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import type { ChannelList } from '../../services/profile/channelList';
import { withKnownGenre } from '../../services/profile/channelList';
import { ProfileEvent } from '../../services/profile/profileEvents';
import { useAsyncUpdater } from '../../ui/foundation/hooks/useAsyncUpdater';
import { profileFeed } from '../../ui/foundation/mwHooks/profileFeed';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';

const listChanges = profileFeed(ProfileEvent.ChannelListChanged);
const favoriteChanges = profileFeed(ProfileEvent.FavoriteChannelsChange);

export interface GuideChannels {
  readonly channels: readonly ChannelObject[];
  readonly channelList: ChannelList;
}

async function loadChannels(): Promise<GuideChannels> {
  const chosen = await mw.customer.getCurrentProfile().getCurrentChannelList();
  // A new list each time: the channels in it may have changed.
  const channels = [...(await mw.catalog.getChannels())];
  return { channelList: withKnownGenre(chosen, mw.catalog.getChannelsGenres()), channels };
}

/** The channels that the viewer zaps through. A failure leaves those that are known. */
export function useGuideChannels(): { readonly guide?: GuideChannels; readonly isLoading: boolean } {
  const { state, loading, update } = useAsyncUpdater(loadChannels, (error) =>
    Log.error('EpgScreen', 'The channels could not be loaded', error),
  );
  useServiceListener(CatalogEvent.ChannelsListRefreshed, update, () => mw.catalog);
  useEffect(() => {
    const unsubscribers = [listChanges(update), favoriteChanges(update)];
    return () => {
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }, [update]);
  return { guide: state, isLoading: loading };
}
