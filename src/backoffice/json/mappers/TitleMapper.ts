import type { Fields } from '../../../core/lenient';
import { idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { DAY_MS } from '../../../core/time';
import { readEach, readRecord } from '../../../core/wire';
import { ContentObject } from '../../../model/media/ContentObject';
import { EntitlementState, TitleType } from '../../../model/media/mediaTypes';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { Vrx8AssetType } from '../../core/wire/vocabulary';
import type { AssetAccess } from './AccessMapper';
import { assetAccessStatusToEntitlementState } from './AccessMapper';
import { metadataFromJson, pcRatingsFromJson, picturesFromJson, relatedAsset } from './assetAttributes';

const YEAR_MS = 365 * DAY_MS;

export interface MappingOptions {
  readonly titleType?: TitleType;
  /** Absent in lists: they don't tell whether the viewer may play a title. */
  readonly assetAccess?: AssetAccess;
}

export function titleFromJson(json: unknown, options: MappingOptions = {}): TitleObject {
  const { titleType: type = TitleType.VOD, assetAccess } = options;
  const wire = readRecord(json, 'asset');
  const asset = wire.fields;
  // A programme of the guide need not be in the catalogue.
  const id = type === TitleType.EPG ? idOf(asset.uid) : wire.id('uid');
  const metadata = metadataFromJson(asset);
  const episode = asset.assetType === Vrx8AssetType.Episode ? episodeFromJson(asset) : null;
  const title = new TitleObject(id, textOf(asset.title), type, metadata, episode, false, textOf(asset.language));
  const state = assetAccess ? assetAccessStatusToEntitlementState(assetAccess.status) : EntitlementState.Unknown;
  const content = new ContentObject(id, [], state);
  content.duration = metadata.duration;
  content.firstAvailability = new Date(Date.now() - DAY_MS);
  content.entitlementEnd = assetAccess?.availableTo ?? new Date(Date.now() + YEAR_MS);
  content.lastAvailability = content.entitlementEnd;
  title.isTrailer = asset.assetType === Vrx8AssetType.Trailer;
  title.contents = [content];
  title.entitlementState = content.entitlementState;
  title.customProperties = { assetType: textOf(asset.assetType) };
  title.ordinal = ordinalFromJson(asset);
  title.pictures = picturesFromJson(asset);
  title.pcRatings = pcRatingsFromJson(asset);
  return title;
}

export function episodesFromJson(json: unknown): TitleObject[] {
  return readEach(json, 'episodes', titleFromJson);
}

/** The number of an episode or a season; -1 when it has none. */
export function ordinalFromJson(asset: Fields): number {
  return wholeNumberOf(asset.number) || -1;
}

function episodeFromJson(asset: Fields): Episode {
  const season = relatedAsset(asset, 'episode-season');
  const series = relatedAsset(season, 'season-series');
  return {
    seriesId: idOf(series.uid),
    seriesName: textOf(series.title),
    seasonId: idOf(season.uid),
    seasonName: textOf(season.title),
    seasonNumber: ordinalFromJson(season),
    title: textOf(asset.title),
    number: ordinalFromJson(asset),
  };
}
