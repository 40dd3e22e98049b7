import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { RecordingObject } from '../../model/recordings/RecordingObject';

// None of these rejects: the buttons that call them show the state of the list, and so stay as they were.

const TAG = 'MediaUtils';

export async function addToWatchList(media: MediaObject): Promise<void> {
  const profile = mw.customer.currentProfile;
  if (!profile) return Log.error(TAG, `Unable to add media ${media} to WatchList - there is no current profile`);
  try {
    await profile.addToWatchList(media);
  } catch (error) {
    Log.error(TAG, `Failed to add media ${media} to WatchList.`, error);
  }
}

export async function removeFromWatchList(media: MediaObject | readonly MediaObject[]): Promise<void> {
  const profile = mw.customer.currentProfile;
  if (!profile) {
    return Log.error(TAG, `Unable to remove media ${media} items from WatchList - there is no current profile`);
  }
  try {
    await profile.removeFromWatchList([media].flat());
  } catch (error) {
    Log.error(TAG, `Failed to remove media ${media} from WatchList.`, error);
  }
}

export async function addToFavorites({ id }: Pick<ChannelObject, 'id'>): Promise<void> {
  try {
    await mw.customer.getCurrentProfile().addFavoriteChannel(id);
  } catch (error) {
    Log.error(TAG, `Failed to add channel ${id} to Favorites.`, error);
  }
}

export async function removeFromFavorites({ id }: Pick<ChannelObject, 'id'>): Promise<void> {
  try {
    await mw.customer.getCurrentProfile().removeFavoriteChannel(id);
  } catch (error) {
    Log.error(TAG, `Failed to remove channel ${id} from Favorites.`, error);
  }
}

export async function toggleDeleteProtectedFlag(recording: RecordingObject): Promise<void> {
  try {
    await mw.pvr.updateRecording(recording, { isDeleteProtected: !recording.isDeleteProtected });
  } catch (error) {
    Log.error(TAG, `Failed to perform action on isDeleteProtected flag for recording: ${recording} - got error`, error);
  }
}
