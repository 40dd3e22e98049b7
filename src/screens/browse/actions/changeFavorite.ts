import { mw } from '../../../core/mw';
import { addToFavorites, removeFromFavorites } from '../../../services/media/viewerLists';
import { offerSignIn } from '../popups/offerSignIn';
import { tellOfListFailure } from './changeWatchList';

/** Answers whether that was done. A guest has no favourite channels, and is told how to get them. */
export async function changeFavorite(id: string, isWanted: boolean): Promise<boolean> {
  if (isWanted && mw.customer.isAnonymous) {
    await offerSignIn();
    return false;
  }
  const isDone = await (isWanted ? addToFavorites({ id }) : removeFromFavorites({ id }));
  if (!isDone) tellOfListFailure();
  return isDone;
}
