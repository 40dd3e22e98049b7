import { mw } from '../../../core/mw';
import { addToFavorites, removeFromFavorites } from '../../../services/media/viewerLists';
import { ALL_CHANNELS, ChannelListType } from '../../../services/profile/channelList';
import { offerSignIn } from '../popups/offerSignIn';
import { tellOfListFailure } from './changeWatchList';

/** Answers whether that was done. A guest has no favourite channels, and is told how to get them. */
export async function changeFavorite(id: string, isWanted: boolean): Promise<boolean> {
  if (isWanted && mw.customer.isAnonymous) {
    await offerSignIn();
    return false;
  }
  const isDone = await (isWanted ? addToFavorites({ id }) : removeFavorite(id));
  if (!isDone) tellOfListFailure();
  return isDone;
}

/** Whoever is watching the channel would be taken to another one, and so gets all channels before it leaves the list. */
async function removeFavorite(id: string): Promise<boolean> {
  const profile = mw.customer.getCurrentProfile();
  const list = await profile.getCurrentChannelList();
  const isWatched = list.type === ChannelListType.Favorites && (await profile.getLastPlayedChannelId()) === id;
  if (isWatched) await profile.setCurrentChannelList(ALL_CHANNELS);
  const isDone = await removeFromFavorites({ id });
  if (isWatched && !isDone) await profile.setCurrentChannelList(list);
  return isDone;
}
