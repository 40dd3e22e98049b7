import { HttpStatus } from '../../src/backoffice/core/wire/http';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import { assetJson } from './assetJson';
import type { BackOfficeHandlers, Call } from './call';
import { requireAsset, requireProfile } from './call';
import { pageOf } from './listing';

export const activityHandlers = {
  getBookmark: (call, { assetId }) => ({ progress: bookmarksOf(call).get(assetId) }),

  setBookmark(call, { assetId }) {
    const { uid } = requireAsset(call, assetId);
    const { progress } = jsonBodyOf(call.request);
    if (typeof progress !== 'number' || progress < 0) {
      throw new Refusal(HttpStatus.BadRequest, 'progress: expected seconds');
    }
    const bookmarks = bookmarksOf(call);
    // Taken out first, so that it moves to the end.
    bookmarks.delete(uid);
    bookmarks.set(uid, progress);
  },

  deleteBookmark(call, { assetId }) {
    bookmarksOf(call).delete(assetId);
  },

  getRecentlyWatchedItems(call, { profileId }) {
    const watched = [...requireProfile(call, profileId).bookmarks].reverse().flatMap(([uid, progress]) => {
      // A programme leaves the guide after two weeks.
      const asset = call.catalogue.find(uid);
      return asset ? [{ asset, progress }] : [];
    });
    return pageOf(watched, call.request.query, ({ asset, progress }) => ({
      progress,
      assetMetadata: assetJson(asset, call.view),
    }));
  },
} satisfies Partial<BackOfficeHandlers>;

function bookmarksOf(call: Call): Map<string, number> {
  return requireProfile(call, requireText(call.request.query.get('profileId'), 'profileId')).bookmarks;
}
