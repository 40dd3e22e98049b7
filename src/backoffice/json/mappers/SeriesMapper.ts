/*
 * Maps series and seasons, which share the class SeriesObject and are told apart by SeriesType.
 * Each reader first checks the asset's type, then leaves the common part to createSeries and adds
 * what is its own: ratings for a series, number and parent series for a season. A wrong type
 * throws, which fails a single read but only drops the entry when a list of seasons is read.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { idOf, textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { WireRecord } from '../../../core/wire';
import { readEach, readRecord } from '../../../core/wire';
import { SeriesType } from '../../../model/media/mediaTypes';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { Vrx8AssetType, Vrx8SortOrder } from '../protocol/vocabulary';
import { relatedAsset } from './assetParts';
import { metadataFromJson } from './MetadataMapper';
import { picturesFromJson } from './PictureMapper';
import { pcRatingsFromJson } from './RatingsMapper';
import { numberInSeries } from './TitleMapper';

export function seriesFromJson(json: unknown): SeriesObject {
  const wire = readRecord(json, 'series');
  const asset = wire.fields;
  // Reported as an invalid parameter, and logged before it is thrown.
  if (asset.assetType !== Vrx8AssetType.Series) {
    const message = `Invalid subtype for series: ${asset.assetType}`;
    Log.error('SeriesMapper', 'seriesFromJson', message);
    throw new MWError(MWErrorType.InvalidParameter, message);
  }
  const series = createSeries(wire, SeriesType.Series);
  series.pcRatings = pcRatingsFromJson(asset);
  return series;
}

export function seasonFromJson(json: unknown): SeriesObject {
  const wire = readRecord(json, 'season');
  const asset = wire.fields;
  if (asset.assetType !== Vrx8AssetType.Season) {
    throw wire.error('assetType', `Invalid subtype for season: ${asset.assetType}`);
  }
  // The number is -1 when the season has none, while a series is created with no number at all.
  const season = createSeries(wire, SeriesType.Season, numberInSeries(asset));
  // An empty id becomes undefined, so a season without a known series has no parent.
  season.parentSeriesId = idOf(relatedAsset(asset, 'season-series').uid) || undefined;
  return season;
}

export function seasonsFromJson(json: unknown): SeriesObject[] {
  // readEach leaves out an entry that throws and keeps the others. Anything but an array gives an
  // empty list.
  return Array.isArray(json) ? readEach(json, 'seasons', seasonFromJson) : [];
}

function createSeries(wire: WireRecord, type: SeriesType, seasonNumber?: number): SeriesObject {
  const asset = wire.fields;
  const series = new SeriesObject(wire.id('uid'), textOf(asset.title), metadataFromJson(asset), type, seasonNumber);
  series.pictures = picturesFromJson(asset);
  // An absent or unknown order counts as not descending.
  series.seasonSortDescending = asset.seasonSortOrder === Vrx8SortOrder.Descending;
  series.episodeSortDescending = asset.episodeSortOrder === Vrx8SortOrder.Descending;
  return series;
}
