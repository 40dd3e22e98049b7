/*
 * Turns media objects into watch list entries, and adds, removes or reads them for a profile.
 * Adding and removing both go through `getWatchlistMediaInfo`, so they agree on the id under which
 * a programme, an episode or a trailer is held. The entry's media type then picks the action from
 * `CHANGES`. Titles and series travel in separate requests, so removing and reading may each take
 * two.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { unique } from '../../../core/lists';
import type { ProfileData } from '../../../model/account/profile';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { MediaType } from '../../../model/media/mediaTypes';
import type { WatchListEntry } from '../../core/adapter/ViewingOperations';
import { airedTitleFromJson } from '../mappers/airedTitleMapper';
import { itemsOf } from '../mappers/itemsOf';
import { seriesFromJson } from '../mappers/seriesMapper';
import { WatchListAction } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import * as questions from '../queries/viewing';

/** A programme is held as its title, and an episode as its series. */
export function getWatchlistMediaInfo(media: MediaObject): WatchListEntry {
  const title = isEvent(media) ? media.title : media;
  // An episode is a title too, so this check comes before the general answer below: an episode of
  // series 's1' is held as 's1', not under its own id.
  if (isTitle(title) && isSeriesEpisode(title)) {
    return { mediaType: MediaType.Series, mediaId: title.episode.seriesId, vendor: '' };
  }
  // A trailer stands for the title it belongs to. With no parent id, or an empty one, it is held
  // under its own id.
  const parentId = isTitle(title) && title.isTrailer ? title.parentId : undefined;
  return { mediaType: title.getType(), mediaId: parentId || title.id, vendor: '' };
}

/**
 * The first action of each pair adds and the second deletes; the functions below pick them by
 * position.
 */
const CHANGES = {
  [MediaType.Title]: [WatchListAction.AddToWishList, WatchListAction.DeleteFromWishList],
  [MediaType.Series]: [
    WatchListAction.AddToWishListSeriesCollection,
    WatchListAction.DeleteFromWishListSeriesCollection,
  ],
} as const;

export async function addMediaToWatchList({ writer }: QuorinAdapter, profile: ProfileData, media: MediaObject) {
  const { mediaType, mediaId } = getWatchlistMediaInfo(media);
  // Also narrows the type to a key of `CHANGES`, and throws before anything is sent.
  if (mediaType !== MediaType.Title && mediaType !== MediaType.Series) {
    throw new MWError(MWErrorType.InvalidParameter, `Unsupported Media type ${mediaType} - error adding to watchlist`);
  }
  const question = questions.changeWatchList(profile.id, CHANGES[mediaType][0], mediaType, [mediaId]);
  await writer.send({ entry: 'watch list', question });
}

export async function removeMediaFromWatchList(
  { writer }: QuorinAdapter,
  profile: ProfileData,
  media: readonly MediaObject[],
): Promise<void> {
  const entries = media.map(getWatchlistMediaInfo);
  const remove = async (type: keyof typeof CHANGES) => {
    // Two episodes of one series give the same series id, which is sent once.
    const ids = unique(entries.filter(({ mediaType }) => mediaType === type).map(({ mediaId }) => mediaId));
    if (ids.length === 0) return;
    await writer.send({
      entry: 'watch list',
      question: questions.changeWatchList(profile.id, CHANGES[type][1], type, ids),
    });
  };
  // Both requests are under way at once, so when one fails the other may still have taken effect.
  await Promise.all([remove(MediaType.Title), remove(MediaType.Series)]);
}

/** Rejects when either half fails: a part of the list must not pass for the whole. */
export async function getWatchList({ requester }: QuorinAdapter, { id }: ProfileData): Promise<MediaObject[]> {
  const [titles, series] = await Promise.all([
    requester.ask(questions.getWatchList(id)),
    requester.ask(questions.getSeriesOfWatchList(id)),
  ]);
  return [
    ...itemsOf(titles, 'Titles', 'Title').map((title) => airedTitleFromJson(title)),
    ...itemsOf(series, 'SeriesCollection', 'Series').map(seriesFromJson),
  ];
}
