import { compareArrays } from '../../../core/lists';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from './profileFeed';
import { useMirror } from './useMirror';

const watchListChanges = profileFeed(ProfileEvent.WatchListChange);

/** A refresh of the profile that leaves the list as it is renders nothing. */
export function useWatchList(): readonly MediaObject[] {
  return useMirror(watchListChanges, () => mw.customer.currentProfile?.watchList ?? [], { areEqual: compareArrays });
}
