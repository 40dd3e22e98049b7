import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { SeriesType } from '../../../model/media/mediaTypes';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { Vrx8SortOrder } from '../../core/wire/vocabulary';
import { metadataFromJson, pcRatingsFromJson, picturesFromJson, relatedAsset } from './assetAttributes';
import { ordinalFromJson } from './TitleMapper';

export function seriesFromJson(id: string, asset: Fields): SeriesObject {
  const series = createSeries(id, asset, SeriesType.Series);
  series.pcRatings = pcRatingsFromJson(asset);
  return series;
}

export function seasonFromJson(id: string, asset: Fields): SeriesObject {
  const season = createSeries(id, asset, SeriesType.Season, ordinalFromJson(asset));
  season.parentSeriesId = idOf(relatedAsset(asset, 'season-series').uid) || undefined;
  return season;
}

function createSeries(id: string, asset: Fields, type: SeriesType, seasonNumber?: number): SeriesObject {
  const series = new SeriesObject(id, textOf(asset.title), metadataFromJson(asset), type, seasonNumber);
  series.pictures = picturesFromJson(asset);
  series.seasonSortDescending = asset.seasonSortOrder === Vrx8SortOrder.Descending;
  series.episodeSortDescending = asset.episodeSortOrder === Vrx8SortOrder.Descending;
  return series;
}
