import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { readEach, readRecord } from '../../../core/wire';
import { SeriesType } from '../../../model/media/mediaTypes';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { Vrx8SortOrder } from '../../core/wire/vocabulary';
import { metadataFromJson, pcRatingsFromJson, picturesFromJson, relatedAsset } from './assetAttributes';
import { ordinalFromJson } from './TitleMapper';

export function seriesFromJson(json: unknown): SeriesObject {
  const asset = readRecord(json, 'series').fields;
  const series = createSeries(asset, SeriesType.Series);
  series.pcRatings = pcRatingsFromJson(asset);
  return series;
}

export function seasonFromJson(json: unknown): SeriesObject {
  const asset = readRecord(json, 'season').fields;
  const season = createSeries(asset, SeriesType.Season, ordinalFromJson(asset));
  season.parentSeriesId = idOf(relatedAsset(asset, 'season-series').uid) || undefined;
  return season;
}

export function seasonsFromJson(json: unknown): SeriesObject[] {
  return readEach(json, 'seasons', seasonFromJson);
}

function createSeries(asset: Fields, type: SeriesType, seasonNumber?: number): SeriesObject {
  const id = readRecord(asset, 'asset').id('uid');
  const series = new SeriesObject(id, textOf(asset.title), metadataFromJson(asset), type, seasonNumber);
  series.pictures = picturesFromJson(asset);
  series.seasonSortDescending = asset.seasonSortOrder === Vrx8SortOrder.Descending;
  series.episodeSortDescending = asset.episodeSortOrder === Vrx8SortOrder.Descending;
  return series;
}
