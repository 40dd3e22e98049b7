import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, recordsOf, textOf } from '../../../core/lenient';
import { modelContext } from '../../../model/ModelContext';
import { EntitlementState, TitleType } from '../../../model/media/mediaTypes';
import { NONE } from '../../../model/media/none';
import type { StreamSelector } from '../../../model/media/PlaybackStreamObject';
import { PlaybackStreamObject } from '../../../model/media/PlaybackStreamObject';
import { PreviewObject } from '../../../model/media/PreviewObject';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { rateTrailers } from '../../core/rateTrailers';
import { ExcludeFromContinueWatching } from '../protocol/vocabulary';
import { contentsFromJson } from './contentMapper';
import { itemsOf } from './itemsOf';
import { metadataFromJson, picturesFromJson, ratingsFromJson } from './metadataMapper';
import { amountOf, flagOf } from './values';

/** Without its airings. `season` is that from which it was asked, if it was: then the title names none. */
export function titleFromJson(json: Fields, type = TitleType.VOD, season?: Fields): TitleObject {
  const [ownSeason = {}] = season ? [season] : itemsOf(json, 'SeriesCollection', 'Series');
  const metadata = metadataFromJson(json);
  const title = new TitleObject(idOf(json.id), textOf(json.Name), type, metadata, episodeOf(json, ownSeason));
  title.contents = listOrNone(contentsFromJson(json));
  metadata.duration = title.contents[0]?.duration || (amountOf(json.DurationInSeconds) ?? 0);
  const entitled = title.contents.find(({ isEntitled }) => isEntitled) ?? title.contents[0];
  title.entitlementState = entitled?.entitlementState ?? EntitlementState.NotEntitled;
  const pictures = picturesFromJson(json);
  title.pictures = pictures.length > 0 ? pictures : picturesFromJson(ownSeason);
  title.pcRatings = ratingsFromJson(json);
  title.isAdult = flagOf(json.IsAdult) ?? false;
  title.isTrailer = flagOf(json.IsPreview) ?? false;
  title.bookmark = amountOf(json.PersonalBookmark) ?? amountOf(json.Bookmark) ?? 0;
  title.isViewedCompletely = flagOf(json.IsPersonallyViewedCompletely) ?? flagOf(json.IsViewedCompletely) ?? false;
  title.lastViewDate = dateOf(json.LastViewDate);
  title.excludedFromContinueWatching = isExcluded(json);
  if (title.episode) title.ordinal = title.episode.number;
  addPreviews(title, json);
  return title;
}

/** From the list of what the viewer has begun. Also of recordings. */
export function isExcluded({ ExcludeFromContinueWatching: until }: Fields): boolean {
  return Boolean(until) && until !== ExcludeFromContinueWatching.Never;
}

function listOrNone<Item>(items: readonly Item[]): readonly Item[] {
  return items.length > 0 ? items : NONE;
}

/** Only what stands in a season of a series is an episode. */
function episodeOf(json: Fields, season: Fields): Episode | null {
  const [series] = itemsOf(season, 'ParentSeriesCollection', 'Series');
  if (!series) return null;
  const number = firstNumberOf(json.OriginalEpisodeNumber, season.RelationOrdinal, json.Ordinal);
  return {
    seriesId: idOf(series.id),
    seriesName: textOf(series.Name),
    seasonId: idOf(season.id),
    seasonName: textOf(season.Name),
    seasonNumber: firstNumberOf(json.OriginalSeasonNumber, series.RelationOrdinal, season.Ordinal),
    title: textOf(json.EpisodeName),
    number,
    firstEpisodeOfSeason: number === 1,
    vendor: '',
  };
}

function firstNumberOf(...values: unknown[]): number {
  return values.map(amountOf).find(Boolean) ?? -1;
}

/** Each is a trailer that can be chosen, and also plays by itself while the title has the focus. */
function addPreviews(title: TitleObject, json: Fields): void {
  const previews = itemsOf(json, 'Previews', 'Title').filter(({ PreviewAutomaticPlayback: own }) => !flagOf(own));
  if (previews.length === 0) return;
  title.previews = previews.map(previewFromJson);
  title.trailers = previews.map((preview) => {
    const trailer = titleFromJson(preview);
    trailer.parentId = title.id;
    return trailer;
  });
  rateTrailers(title);
}

/** Only the address may tell the format, and not each does. */
const selectAnyStream: StreamSelector = (streams) => modelContext.selectSupportedStream(streams) ?? streams[0];

function previewFromJson(json: Fields): PreviewObject {
  const preview = new PreviewObject(idOf(json.id), textOf(json.Name), selectAnyStream);
  preview.streams = itemsOf(json, 'Contents', 'Content').flatMap((content) =>
    recordsOf(content.PlayInfos)
      .flatMap(({ Location }) => recordsOf(Location))
      // Others want a session, which something that plays by itself shouldn't take.
      .filter(({ type }) => type === 'sessionless')
      .map(({ Uri }) => new PlaybackStreamObject(idOf(content.id), textOf(Uri), textOf(Uri))),
  );
  return preview;
}
