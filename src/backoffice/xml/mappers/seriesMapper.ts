import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { SeriesType } from '../../../model/media/mediaTypes';
import { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { airedTitleFromJson } from './airedTitleMapper';
import { itemsOf } from './itemsOf';
import { metadataFromJson, picturesFromJson } from './metadataMapper';
import { amountOf, flagOf } from './values';

/** A season is one that stands in another. */
export function seriesFromJson(json: Fields): SeriesObject {
  const type = amountOf(json.ParentSeriesCount) ? SeriesType.Season : SeriesType.Series;
  const series = new SeriesObject(idOf(json.id), textOf(json.Name), metadataFromJson(json), type);
  const [parent = {}] = itemsOf(json, 'ParentSeriesCollection', 'Series');
  series.parentSeriesId = idOf(parent.id) || undefined;
  series.seasonNumber = numberOf(json) ?? numberOf(parent) ?? -1;
  const pictures = picturesFromJson(json);
  series.pictures = pictures.length > 0 ? pictures : picturesFromJson(parent);
  series.seasons = seasonsFromJson(json);
  series.isAdult = flagOf(json.IsAdult) ?? false;
  return series;
}

function seasonsFromJson(series: Fields): SeriesObject[] {
  return itemsOf(series, 'ChildSeriesCollection', 'Series').map(seriesFromJson);
}

/** In their order in the season. */
export function episodesFromJson(season: Fields): TitleObject[] {
  return itemsOf(season, 'Titles', 'Title').map((title) => airedTitleFromJson(title, season));
}

function numberOf({ RelationOrdinal, Ordinal }: Fields): number | undefined {
  return amountOf(RelationOrdinal) || amountOf(Ordinal) || undefined;
}
