/*
 * Looks up an item's uid in the viewer's profile and reports progress, completion, last viewing
 * and hiding, for any schema whose items have a uid.
 */
import { ExcludeFromContinueWatching } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { Bookmark } from '../../household/Profile';
import type { Inquiry, Property } from './schema';

interface Watchable {
  readonly uid: string;
}

/** What one viewer has done with it. Nothing in answers that are the same to everybody. */
export const personal = {
  PersonalBookmark: (item, inquiry) => findBookmark(item, inquiry)?.progress,
  // Without a profile or a bookmark this is a plain false, whereas the progress and the last view
  // date are then undefined.
  IsPersonallyViewedCompletely: (item, inquiry) => findBookmark(item, inquiry)?.isWatched ?? false,
  LastViewDate(item, inquiry) {
    const bookmark = findBookmark(item, inquiry);
    return bookmark && new Date(bookmark.viewedMs);
  },
  ExcludeFromContinueWatching: ({ uid }, { profile }) =>
    profile?.hidden.has(uid) ? ExcludeFromContinueWatching.UntilPlayedAgain : undefined,
} satisfies Record<string, Property<Watchable>>;

function findBookmark({ uid }: Watchable, { profile }: Inquiry): Bookmark | undefined {
  return profile?.bookmarks.get(uid);
}
