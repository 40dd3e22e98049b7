/*
 * Keeps how far each profile has watched, and builds the lists for watching on from that. The
 * order of the bookmarks map carries the recency, so whatever writes to it has to keep the last
 * watched at the end. The handlers for bookmarks and last viewed episodes take the profile from
 * the query, the other two from the endpoint's parameters.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { unique } from '../../src/core/lists';
import type { Bookmark, Profile } from '../household/Profile';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, optionalText, requireText } from '../server/request';
import { assetJson } from './assetJson';
import type { BackOfficeHandlers, Call } from './call';
import { requireAsset, requireProfile } from './call';
import { pageOf } from './listing';

export const activityHandlers = {
  getBookmark: (call, { assetId }) => ({ progress: bookmarksOf(call).get(assetId)?.progress }),

  setBookmark(call, { assetId }) {
    const { uid } = requireAsset(call, assetId);
    const { progress, groupMediaId, isWatched, nextMediaId } = jsonBodyOf(call.request);
    // Zero is a valid position; -1 and the text '30' are refused.
    if (typeof progress !== 'number' || progress < 0) {
      throw new Refusal(HttpStatus.BadRequest, 'progress: expected seconds');
    }
    viewerOf(call).keepBookmark(uid, {
      progress,
      seriesId: optionalText(groupMediaId),
      nextMediaId: optionalText(nextMediaId),
      isWatched: isWatched === true,
      viewedMs: call.nowMs,
    });
  },

  deleteBookmark(call, { assetId }) {
    bookmarksOf(call).delete(assetId);
  },

  getRecentlyWatchedItems(call, { profileId }) {
    const { bookmarks, hidden } = requireProfile(call, profileId);
    // Reversed first, so that the newest bookmark of a series is the one that stays. Bookmarks e1,
    // film, e2, with both episodes of one series, become e2, film, e1, and then e2, film.
    const latestFirst = [...bookmarks].reverse();
    // A series stands in the list once, by its latest episode.
    const watched = unique(latestFirst, ([uid, { seriesId }]) => seriesId ?? uid).flatMap(([uid, bookmark]) => {
      // A programme leaves the guide after two weeks.
      const asset = call.catalogue.find(uid);
      // Hidden items go after the series have been narrowed down: hiding the latest episode takes
      // the series off the list, and no earlier episode moves up.
      return asset && !hidden.has(uid) ? [{ asset, progress: bookmark.progress }] : [];
    });
    return pageOf(watched, call.request.query, ({ asset, progress }) => ({
      progress,
      assetMetadata: assetJson(asset, call.view),
    }));
  },

  // The bookmark itself stays, so `getBookmark` still knows the position.
  removeAssetFromContinueWatching(call, { profileId, assetId }) {
    requireProfile(call, profileId).hidden.add(assetId);
  },

  // In the order of the bookmarks, oldest first, unlike the recently watched. A finished episode
  // gives no progress, but still names the next one.
  getLastViewedEpisodes: (call, { seriesId }) =>
    [...bookmarksOf(call)]
      .filter(([, bookmark]) => bookmark.seriesId === seriesId)
      .map(([mediaId, { progress, isWatched, nextMediaId, viewedMs }]) => ({
        mediaId,
        nextMediaId,
        progress: isWatched ? undefined : progress,
        lastViewed: new Date(viewedMs).toISOString(),
      })),
} satisfies Partial<BackOfficeHandlers>;

function bookmarksOf(call: Call): Map<string, Bookmark> {
  return viewerOf(call).bookmarks;
}

function viewerOf(call: Call): Profile {
  return requireProfile(call, requireText(call.request.query.get('profileId'), 'profileId'));
}
