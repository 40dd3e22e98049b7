/*
 * Describes series and seasons as one type of resource, where a season is a series with a parent.
 * Episodes stand in their season, except for one series whose episodes stand in the series itself.
 * `holderOf` makes that exception for seasons and `holdsEpisodes` for series, both by the same id.
 */
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import type { Episode, Season, Series } from '../../catalogue/assets';
import { descriptions } from './descriptions';
import { isSeries, titleOf } from './items';
import type { Inquiry, Schema } from './schema';

/** Of one season, which isn't told: its episodes stand in the series itself. */
const SERIES_WITHOUT_SEASONS = 'series-19';

/** A season is a series that belongs to another. */
export const seriesCollection: Schema<'Series'> = {
  idOf: ({ uid }) => uid,
  find(id, { catalogue }) {
    const asset = catalogue.find(id);
    // The id of an asset of another type is treated like an unknown one.
    return asset && isSeries(asset) ? asset : undefined;
  },
  properties: {
    ...descriptions,
    Name: ({ title }, { language }) => title[language],
    Type: (series) => (isSeason(series) ? 'Season' : 'Series'),
    Ordinal: (series) => (isSeason(series) ? series.number : undefined),
    // Comes from the `linkOf` of the relation that led here, and is undefined where none did.
    RelationOrdinal: (_series, _inquiry, { ordinal }) => ordinal,
    ParentSeriesCount: (series) => Number(isSeason(series)),
    // Counts across all seasons, while `TitleCount` counts what `Titles` lists. An ordinary series
    // with two seasons of ten episodes has 20 here and 0 there.
    NumberOfEpisodes: (series, inquiry) => episodesOf(series, inquiry).length,
    TitleCount: (series, inquiry) => (holdsEpisodes(series) ? episodesOf(series, inquiry).length : 0),
    OnWishList: ({ uid }, { profile }) => profile?.watchList.has(uid) ?? false,
  },
  relations: {
    ParentSeriesCollection: {
      type: 'Series',
      find: (series) => (isSeason(series) ? [series.series] : []),
      linkOf: (series) => ({ ordinal: isSeason(series) ? series.number : undefined }),
    },
    ChildSeriesCollection: {
      type: 'Series',
      // The second condition drops a season whose episodes stand in the series, so that such a
      // series shows no children.
      find: (series, { catalogue }) =>
        catalogue.library.seasons.filter((season) => season.series === series && holderOf(season) === season),
      linkOf: (_series, season) => ({ ordinal: isSeason(season) ? season.number : undefined }),
    },
    Titles: {
      type: 'Title',
      find: (series, inquiry) => (holdsEpisodes(series) ? episodesOf(series, inquiry).map(titleOf) : []),
      linkOf: (_season, { work }) => ({ ordinal: 'number' in work ? work.number : undefined }),
    },
  },
};

function episodesOf(series: Series | Season, { catalogue }: Inquiry): readonly Episode[] {
  // The first comparison serves a season, the second a series; both go by identity of the
  // catalogue's objects.
  return catalogue.library.episodes.filter(({ season }) => season === series || season.series === series);
}

/** In which the episodes of a season stand. */
export function holderOf(season: Season): Series | Season {
  return season.series.uid === SERIES_WITHOUT_SEASONS ? season.series : season;
}

function holdsEpisodes(series: Series | Season): boolean {
  return isSeason(series) || series.uid === SERIES_WITHOUT_SEASONS;
}

function isSeason(series: Series | Season): series is Season {
  return series.type === Vrx8AssetType.Season;
}
