import { mw } from '../../../core/mw';
import { addToFavorites } from '../../../services/media/viewerLists';
import { offerSignIn } from '../popups/offerSignIn';

/** A guest has no favourite channels, and is told how to get them. */
export function addFavorite(channelId: string): Promise<void> {
  return mw.customer.isAnonymous ? offerSignIn() : addToFavorites({ id: channelId });
}
