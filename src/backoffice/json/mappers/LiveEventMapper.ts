/*
 * Builds a LiveEventObject from the back office's JSON for one live event. The required id and the
 * times are read through the checked record, and the descriptive parts come from the mappers
 * shared with titles and games. What the asset itself doesn't tell, whether it is live and what
 * the viewer may do, comes in through the options. The asset related as 'event-related-asset' is
 * read twice: once for the ratings and once, if it is a game, for the event's sport details.
 */
import type { Fields } from '../../../core/lenient';
import { textOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import { LiveEventObject } from '../../../model/media/LiveEventObject';
import { EntitlementState, SportEventType } from '../../../model/media/mediaTypes';
import type { SportEventObject } from '../../../model/media/SportEventObject';
import { Vrx8AssetType } from '../protocol/vocabulary';
import type { AssetAccess } from './AccessMapper';
import { assetAccessStatusToEntitlementState } from './AccessMapper';
import { relatedAsset, resourcesOf } from './assetParts';
import { ownOrOf } from './EventMapper';
import { metadataFromJson } from './MetadataMapper';
import { picturesFromJson } from './PictureMapper';
import { playbackStreamsFromJson } from './PlaybackStreamMapper';
import { pcRatingsFromJson } from './RatingsMapper';
import { sportEventFromJson } from './SportEventMapper';

export interface LiveEventOptions {
  /** What the back office said when it was asked for the event's status. */
  readonly isLive?: boolean;
  /** Without it the event can't be played. */
  readonly assetAccess?: AssetAccess;
}

export function liveEventFromJson(json: unknown, { isLive, assetAccess }: LiveEventOptions = {}): LiveEventObject {
  const wire = readRecord(json, 'liveEvent');
  const asset = wire.fields;
  const event = new LiveEventObject({
    id: wire.id('uid'),
    name: textOf(asset.title),
    start: wire.optionalDate('startTime'),
    end: wire.optionalDate('endTime'),
    isLive,
    entitlementState: assetAccessStatusToEntitlementState(assetAccess?.status) ?? EntitlementState.NotEntitled,
    event: findGame(asset),
    metadata: metadataFromJson(asset),
    country: textOf(asset.countryOfEvent),
    language: textOf(asset.languageOfEvent),
    pictures: picturesFromJson(asset),
    streams: playbackStreamsFromJson(resourcesOf(asset, 'stream')),
  });
  // The related asset's ratings go in first and the event's own second; ownOrOf settles which of
  // the two lists the event carries.
  event.pcRatings = ownOrOf(pcRatingsFromJson(relatedAsset(asset, 'event-related-asset')), pcRatingsFromJson(asset));
  return event;
}

function findGame(asset: Fields): SportEventObject | undefined {
  const related = relatedAsset(asset, 'event-related-asset');
  // A related asset of another type gives no game, though its ratings are still read above.
  if (related.assetType !== Vrx8AssetType.Sport) return undefined;
  // The LiveEvent type matters here: with it the game may lack a uid and gets no on-demand parts.
  return sportEventFromJson(related, { sportEventType: SportEventType.LiveEvent });
}
