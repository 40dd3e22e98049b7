/*
 * Picks the mapper for an asset by its assetType, so that callers can read assets of mixed kinds
 * through one function. Movies, shows and episodes share the title mapper, while the other known
 * types each have their own. For an unknown type mediaFromJson returns an InvalidMedia, which
 * supportedMediaFromJson turns into undefined.
 */
import { Log } from '../../../core/log';
import { readRecord } from '../../../core/wire';
import { InvalidMedia } from '../../../model/media/InvalidMedia';
import type { MediaObject } from '../../../model/media/MediaObject';
import { Vrx8AssetType } from '../protocol/vocabulary';
import { channelFromJson } from './ChannelMapper';
import { eventFromJson } from './EventMapper';
import { liveEventFromJson } from './LiveEventMapper';
import { reelFromJson } from './ReelMapper';
import { seasonFromJson, seriesFromJson } from './SeriesMapper';
import { sportEventFromJson } from './SportEventMapper';
import { titleFromJson } from './TitleMapper';

/** `isLive` is for a live event: what the back office said of its status. */
export function mediaFromJson(json: unknown, isLive?: boolean): MediaObject {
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
    case Vrx8AssetType.LiveEvent:
      // No other mapper gets isLive, so it has no effect on the other kinds.
      return liveEventFromJson(asset, { isLive });
    case Vrx8AssetType.Sport:
      return sportEventFromJson(asset);
    case Vrx8AssetType.Reel:
      return reelFromJson(asset);
    default:
      // An unknown type is logged and not thrown, so a new kind of asset doesn't fail the reading
      // of those around it.
      Log.debug('ContentMapper', 'Not supported type:', asset.assetType);
      return new InvalidMedia();
  }
}

/** For the lists that leave out what the client can't show. */
export function supportedMediaFromJson(json: unknown, isLive?: boolean): MediaObject | undefined {
  // Filters out unknown types only; an error thrown by a mapper still reaches the caller.
  const media = mediaFromJson(json, isLive);
  return media instanceof InvalidMedia ? undefined : media;
}
