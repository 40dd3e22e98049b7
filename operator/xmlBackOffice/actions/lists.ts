/*
 * Changes what a profile keeps: favourite channels, the watch list, places in titles and events,
 * and what it doesn't want to continue. Each action finds its items through toEach and then the
 * profile through viewerOf, so a question without a profile is refused before anything is changed.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError } from '../../../src/backoffice/xml/protocol/errorCodes';
import { ExcludeFromContinueWatching } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { Profile } from '../../household/Profile';
import type { Place } from '../../household/places';
import { keepPlaceInEvent, keepPlaceInTitle } from '../../household/places';
import { Refusal } from '../../server/jsonReply';
import type { Arguments } from '../readQuery';
import type { Inquiry } from '../schema/schema';
import { airingsOf, listedAs } from '../schema/titles';
import type { Action, Actions } from './action';
import { textIn, toEach } from './action';

const setTitleBookmark = toEach('Title', ({ work }, args, inquiry) => {
  keepPlaceInTitle(viewerOf(inquiry), work, placeIn(args, inquiry), inquiry.catalogue);
});

/** Adding what is there, or removing what is not, changes nothing. */
export const listActions = {
  'Channel.AddToFavorites': changesList('Channel', 'favouriteChannels', 'add'),
  'Channel.DeleteFromFavorites': changesList('Channel', 'favouriteChannels', 'delete'),

  // What airs is kept by its next airing, which is what the other back office lists.
  'Title.AddToWishList': toEach('Title', (title, _args, inquiry) => {
    const airings = airingsOf(title, inquiry);
    // The first airing that isn't over yet, else the last one there was, else the work itself for
    // a title that doesn't air.
    const { uid } = airings.find(({ endMs }) => endMs > inquiry.nowMs) ?? airings.at(-1) ?? title.work;
    viewerOf(inquiry).watchList.add(uid);
  }),
  'Title.DeleteFromWishList': toEach('Title', (title, _args, inquiry) => {
    // Which uid was kept depends on the time of adding, and by now another airing may be the next.
    // So all uids the title can be listed as are removed, not just the present one.
    for (const { uid } of listedAs(title, inquiry)) viewerOf(inquiry).watchList.delete(uid);
  }),
  'Series.AddToWishListSeriesCollection': changesList('Series', 'watchList', 'add'),
  'Series.DeleteFromWishListSeriesCollection': changesList('Series', 'watchList', 'delete'),

  'Title.SetPersonalBookmark': setTitleBookmark,
  'Title.SetBookmark': setTitleBookmark,
  'Event.SetPersonalBookmark': toEach('Event', (event, args, inquiry) => {
    keepPlaceInEvent(viewerOf(inquiry), event, placeIn(args, inquiry));
  }),
  'Title.SetContinueWatchingRestriction': toEach('Title', ({ work }, args, inquiry) => {
    restrictContinuing(work.uid, args, inquiry);
  }),
} satisfies Actions;

function changesList(
  type: 'Channel' | 'Series',
  list: 'favouriteChannels' | 'watchList',
  change: 'add' | 'delete',
): Action {
  // The names of the list and of the change are picked by the caller, so adding and removing
  // differ in a single word.
  return toEach(type, ({ uid }, _args, inquiry) => {
    viewerOf(inquiry)[list][change](uid);
  });
}

export function restrictContinuing(assetId: string, args: Arguments, inquiry: Inquiry): void {
  const isLifted = textIn(args, 'ExcludeFromContinueWatching') === ExcludeFromContinueWatching.Never;
  // The set holds what is hidden, so lifting the restriction deletes from it. Any other value
  // hides the asset, and so does a missing one, whose text is empty.
  viewerOf(inquiry).hidden[isLifted ? 'delete' : 'add'](assetId);
}

export function placeIn(args: Arguments, { nowMs }: Inquiry): Place {
  // An empty text would become 0, and a missing bookmark would send the viewer back to the
  // beginning. NaN prevents that, while '0' is a text that isn't empty and stays a valid 0.
  const progressS = Number(textIn(args, 'Bookmark') || Number.NaN);
  // Written this way round because NaN fails every comparison: progressS < 0 would let it pass.
  if (!(progressS >= 0)) throw new Refusal(HttpStatus.BadRequest, 'Bookmark: expected seconds');
  return { progressS, nowMs };
}

/**
 * The profile is there only if the identity of the question named one, and inquiryOf has already
 * made sure that it belongs to this household.
 */
export function viewerOf({ profile }: Inquiry): Profile {
  if (profile) return profile;
  throw new Refusal(HttpStatus.Forbidden, 'Whose list?', QuorinInternalError.ECommonInvalidAlias);
}
