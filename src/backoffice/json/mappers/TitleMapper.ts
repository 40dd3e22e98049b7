/*
 * Turns assets into TitleObjects: films, trailers, episodes and programmes of the guide.
 * titleFromJson does the work for one asset and adds the episode details when its type asks for
 * them, and episodesFromJson runs it over a list while it watches for changes of season. Custom
 * properties and title texts are shared between titles.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { readEach, readRecord } from '../../../core/wire';
import type { CustomProperties } from '../../../model/media/CustomProperties';
import { TitleType } from '../../../model/media/mediaTypes';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { SharedValues, shareText } from '../../core/SharedValues';
import { Vrx8AssetType } from '../protocol/vocabulary';
import { relatedAsset } from './assetParts';
import type { MappingOptions } from './MappingOptions';
import { metadataFromJson } from './MetadataMapper';
import { addOnDemandParts } from './onDemandMapper';
import { picturesFromJson } from './PictureMapper';

/**
 * One object for each asset type, held by all titles of that type, so it must not be changed
 * through one of them.
 */
const properties = new SharedValues<CustomProperties>();

export function titleFromJson(json: unknown, options: MappingOptions = {}): TitleObject {
  const { titleType = TitleType.VOD } = options;
  const wire = readRecord(json, 'asset');
  const asset = wire.fields;
  const title = new TitleObject(
    // A programme of the guide need not be in the catalogue.
    titleType === TitleType.EPG ? idOf(asset.uid) : wire.id('uid'),
    shareText(textOf(asset.title)),
    titleType,
    metadataFromJson(asset),
    episodeFromJson(asset, options.isFirstEpisodeOfSeason),
    options.assetAccess?.downloadable,
    textOf(asset.language),
  );
  const ordinal = wholeNumberOf(asset.number);
  // Tests for NaN and not for a falsy value, because 0 is a valid ordinal. numberInSeries differs:
  // there 0 becomes -1.
  title.ordinal = Number.isNaN(ordinal) ? -1 : ordinal;
  title.isTrailer = asset.assetType === Vrx8AssetType.Trailer;
  const assetType = textOf(asset.assetType);
  title.customProperties = properties.get(assetType, () => ({ assetType }));
  title.pictures = picturesFromJson(asset);
  title.contentProvider = textOf(asset.contentProvider) || undefined;
  addOnDemandParts(title, asset, options);
  return title;
}

/** Marks each episode that follows one of another season. A season without a number is like no other. */
export function episodesFromJson(json: unknown): TitleObject[] {
  let lastSeasonNumber: unknown;
  return readEach(Array.isArray(json) ? json : [], 'episodes', (asset) => {
    const seasonNumber = relatedAsset(fieldsOf(asset), 'episode-season').number;
    // The first episode is marked because no season came before it. A previous number of 0 counts
    // as none as well, so seasons 1, 1, 2, 0, 0 give true, false, true, true, true.
    const isFirstEpisodeOfSeason = !lastSeasonNumber || seasonNumber !== lastSeasonNumber;
    const episode = titleFromJson(asset, { isFirstEpisodeOfSeason });
    // Set only after the title was read. An asset that throws is left out, and the next episode of
    // its season is then the one marked.
    lastSeasonNumber = seasonNumber;
    return episode;
  });
}

function episodeFromJson(asset: Fields, firstEpisodeOfSeason?: boolean): Episode | undefined {
  if (asset.assetType !== Vrx8AssetType.Episode) return undefined;
  const season = relatedAsset(asset, 'episode-season');
  // The series is reached through the season, so an episode without a season has no series details
  // either.
  const series = relatedAsset(season, 'season-series');
  return {
    seriesId: idOf(series.uid),
    seriesName: textOf(series.title),
    seasonId: idOf(season.uid),
    seasonName: textOf(season.title),
    seasonNumber: numberInSeries(season),
    title: textOf(asset.title),
    number: numberInSeries(asset),
    firstEpisodeOfSeason,
    vendor: '',
  };
}

/** Of an episode or a season; -1 when it has none. */
export function numberInSeries(asset: Fields): number {
  // Both NaN and 0 are falsy and give -1.
  return wholeNumberOf(asset.number) || -1;
}
