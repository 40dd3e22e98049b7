import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError } from '../../../src/backoffice/xml/protocol/errorCodes';
import { ExcludeFromContinueWatching } from '../../../src/backoffice/xml/protocol/vocabulary';
import type { GuideEvent } from '../../catalogue/assets';
import type { Profile } from '../../household/Profile';
import { Refusal } from '../../server/jsonReply';
import type { Arguments } from '../readQuery';
import type { Title } from '../schema/items';
import { isEpisode } from '../schema/items';
import type { Inquiry } from '../schema/schema';
import { airingsOf } from '../schema/titles';
import type { Action, Actions } from './action';
import { textIn, toEach } from './action';

/** The rest is credits. */
const WATCHED_SHARE = 0.95;

const setTitleBookmark = toEach('Title', ({ work }, args, inquiry) => {
  const { episodes } = inquiry.catalogue.library;
  const next = isEpisode(work) ? episodes[episodes.indexOf(work) + 1] : undefined;
  const isLast = !isEpisode(work) || next?.season.series !== work.season.series;
  keepBookmark(viewerOf(inquiry), work, args, inquiry, {
    seriesId: isEpisode(work) ? work.season.series.uid : undefined,
    nextMediaId: isLast ? undefined : next?.uid,
  });
});

/** Adding what is there, or removing what is not, changes nothing. */
export const listActions = {
  'Channel.AddToFavorites': changesList('Channel', 'favouriteChannels', 'add'),
  'Channel.DeleteFromFavorites': changesList('Channel', 'favouriteChannels', 'delete'),

  // What airs is kept by its next airing, which is what the other back office lists.
  'Title.AddToWishList': toEach('Title', (title, _args, inquiry) => {
    const airings = airingsOf(title, inquiry);
    const { uid } = airings.find(({ endMs }) => endMs > inquiry.nowMs) ?? airings.at(-1) ?? title.work;
    viewerOf(inquiry).watchList.add(uid);
  }),
  'Title.DeleteFromWishList': toEach('Title', (title, _args, inquiry) => {
    const kept = title.isOnTv ? airingsOf(title, inquiry) : [title.work];
    for (const { uid } of kept) viewerOf(inquiry).watchList.delete(uid);
  }),
  'Series.AddToWishListSeriesCollection': changesList('Series', 'watchList', 'add'),
  'Series.DeleteFromWishListSeriesCollection': changesList('Series', 'watchList', 'delete'),

  'Title.SetPersonalBookmark': setTitleBookmark,
  'Title.SetBookmark': setTitleBookmark,
  'Event.SetPersonalBookmark': toEach('Event', setEventBookmark),
  'Title.SetContinueWatchingRestriction': toEach('Title', ({ work }, args, inquiry) => {
    restrictContinuing(work.uid, args, inquiry);
  }),
} satisfies Actions;

function changesList(
  type: 'Channel' | 'Series',
  list: 'favouriteChannels' | 'watchList',
  change: 'add' | 'delete',
): Action {
  return toEach(type, ({ uid }, _args, inquiry) => {
    viewerOf(inquiry)[list][change](uid);
  });
}

export function setEventBookmark(event: GuideEvent, args: Arguments, inquiry: Inquiry): void {
  const { uid, startMs, endMs } = event;
  keepBookmark(viewerOf(inquiry), { uid, durationS: (endMs - startMs) / 1000 }, args, inquiry);
}

export function restrictContinuing(assetId: string, args: Arguments, inquiry: Inquiry): void {
  const bookmark = viewerOf(inquiry).bookmarks.get(assetId);
  const restriction = textIn(args, 'ExcludeFromContinueWatching');
  if (bookmark) bookmark.isHidden = restriction !== ExcludeFromContinueWatching.Never;
}

function keepBookmark(
  viewer: Profile,
  { uid, durationS }: Pick<Title['work'], 'uid' | 'durationS'>,
  args: Arguments,
  { nowMs }: Inquiry,
  series?: { readonly seriesId?: string; readonly nextMediaId?: string },
): void {
  const progress = Number(textIn(args, 'Bookmark') || Number.NaN);
  if (!(progress >= 0)) throw new Refusal(HttpStatus.BadRequest, 'Bookmark: expected seconds');
  viewer.keepBookmark(uid, { ...series, progress, isWatched: progress >= durationS * WATCHED_SHARE, viewedMs: nowMs });
}

function viewerOf({ profile }: Inquiry): Profile {
  if (profile) return profile;
  throw new Refusal(HttpStatus.Forbidden, 'Whose list?', QuorinInternalError.ECommonInvalidAlias);
}
