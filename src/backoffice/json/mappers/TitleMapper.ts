import type { Fields } from '../../../core/lenient';
import { idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { ContentObject } from '../../../model/media/ContentObject';
import { EntitlementState, TitleType } from '../../../model/media/mediaTypes';
import type { Episode } from '../../../model/media/TitleObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { Vrx8AssetType } from '../../core/wire/vocabulary';
import { metadataFromJson, pcRatingsFromJson, picturesFromJson, relatedAsset } from './assetAttributes';

/** A title as lists deliver it: they don't tell whether the viewer may play it. */
export function titleFromJson(id: string, asset: Fields, type = TitleType.VOD): TitleObject {
  const metadata = metadataFromJson(asset);
  const episode = asset.assetType === Vrx8AssetType.Episode ? episodeFromJson(asset) : null;
  const title = new TitleObject(id, textOf(asset.title), type, metadata, episode, false, textOf(asset.language));
  const content = new ContentObject(id, [], EntitlementState.Unknown);
  content.duration = metadata.duration;
  title.contents = [content];
  title.entitlementState = content.entitlementState;
  title.customProperties = { assetType: textOf(asset.assetType) };
  title.ordinal = ordinalFromJson(asset);
  title.pictures = picturesFromJson(asset);
  title.pcRatings = pcRatingsFromJson(asset);
  return title;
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
