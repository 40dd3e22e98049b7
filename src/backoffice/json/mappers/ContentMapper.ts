import { Log } from '../../../core/log';
import { readRecord } from '../../../core/wire';
import type { MediaObject } from '../../../model/media/MediaObject';
import { Vrx8AssetType } from '../../core/wire/vocabulary';
import { channelFromJson } from './ChannelMapper';
import { eventFromJson } from './EventMapper';
import { seasonFromJson, seriesFromJson } from './SeriesMapper';
import { titleFromJson } from './TitleMapper';

/** Nothing for a kind of asset that the client can't show. */
export function mediaFromJson(json: unknown, _isLive?: boolean): MediaObject | undefined {
  const asset = readRecord(json, 'asset').fields;
  switch (asset.assetType) {
    case Vrx8AssetType.Movie:
    case Vrx8AssetType.Show:
    case Vrx8AssetType.Episode:
      return titleFromJson(asset);
    case Vrx8AssetType.Series:
      return seriesFromJson(asset);
    case Vrx8AssetType.Season:
      return seasonFromJson(asset);
    case Vrx8AssetType.EpgEvent:
      return eventFromJson(asset);
    case Vrx8AssetType.EpgStation:
      return channelFromJson(asset);
    default:
      Log.debug('ContentMapper', 'Not supported type:', asset.assetType);
      return undefined;
  }
}
