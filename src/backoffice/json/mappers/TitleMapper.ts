import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { readEach, readRecord } from '../../../core/wire';
import { TitleType } from '../../../model/media/mediaTypes';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { Vrx8AssetType } from '../../core/wire/vocabulary';
import type { MappingOptions } from './MappingOptions';
import { metadataFromJson } from './MetadataMapper';
import { fillOnDemand } from './onDemand';
import { picturesFromJson } from './PictureMapper';
import { relatedAsset } from './relations';

export function titleFromJson(json: unknown, options: MappingOptions = {}): TitleObject {
  const { titleType = TitleType.VOD, isFirstEpisodeOfSeason, assetAccess } = options;
  const wire = readRecord(json, 'asset');
  const asset = wire.fields;
  const title = new TitleObject(
    // A programme of the guide need not be in the catalogue.
    titleType === TitleType.EPG ? idOf(asset.uid) : wire.id('uid'),
    textOf(asset.title),
    titleType,
    metadataFromJson(asset),
    episodeFromJson(asset, isFirstEpisodeOfSeason),
    assetAccess?.downloadable,
    textOf(asset.language),
  );
  const number = wholeNumberOf(asset.number);
  if (!Number.isNaN(number)) title.ordinal = number;
  title.isTrailer = asset.assetType === Vrx8AssetType.Trailer;
  title.customProperties = { assetType: textOf(asset.assetType) };
  title.pictures = picturesFromJson(asset);
  title.contentProvider = textOf(asset.contentProvider) || undefined;
  fillOnDemand(title, asset, options);
  return title;
}

/** An episode opens a season when the one before it has another season number, or when it has none itself. */
export function episodesFromJson(json: unknown): TitleObject[] {
  if (!Array.isArray(json)) return [];
  let lastSeasonNumber: unknown;
  return readEach(json, 'episodes', (asset) => {
    const seasonNumber = relatedAsset(fieldsOf(asset), 'episode-season').number;
    const isFirstEpisodeOfSeason = !lastSeasonNumber || lastSeasonNumber !== seasonNumber;
    const episode = titleFromJson(asset, { isFirstEpisodeOfSeason });
    lastSeasonNumber = seasonNumber;
    return episode;
  });
}

/** Nothing for an asset of another type. */
export function episodeFromJson(asset: Fields, firstEpisodeOfSeason?: boolean): Episode | undefined {
  if (asset.assetType !== Vrx8AssetType.Episode) return undefined;
  const season = relatedAsset(asset, 'episode-season');
  const series = relatedAsset(season, 'season-series');
  return {
    seriesId: idOf(series.uid),
    seriesName: textOf(series.title),
    seasonId: idOf(season.uid),
    seasonName: textOf(season.title),
    seasonNumber: numberFromJson(season),
    title: textOf(asset.title),
    number: numberFromJson(asset),
    firstEpisodeOfSeason,
    vendor: '',
  };
}

/** The number of an episode or a season; -1 when it has none, or 0. */
export function numberFromJson(asset: Fields): number {
  return wholeNumberOf(asset.number) || -1;
}
