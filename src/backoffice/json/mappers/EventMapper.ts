import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, numberOf, textOf } from '../../../core/lenient';
import type { WireRecord } from '../../../core/wire';
import { readRecord } from '../../../core/wire';
import { ContentObject } from '../../../model/media/ContentObject';
import { EventObject } from '../../../model/media/EventObject';
import { EntitlementState, ProductType, TitleType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { pcRatingsFromJson, picturesFromJson, relatedAsset } from './assetAttributes';
import { titleFromJson } from './TitleMapper';

export function eventFromJson(json: unknown): EventObject {
  const wire = readRecord(json, 'event');
  const asset = wire.fields;
  const id = wire.id('uid');
  const channelId = idOf(asset.stationUid) || idOf(relatedAsset(asset, 'event-epg-station').uid);
  if (!channelId) throw wire.error('stationUid', `eventFromJson: lack of data: no channel JSON for: ${id}`);

  const titleAsset = relatedAsset(asset, 'event-related-asset');
  const title = titleFromJson(titleAsset, { titleType: TitleType.EPG });
  const name = title.name || textOf(asset.title);
  const start = timeOrEpoch(wire, 'startTime');
  const event = new EventObject(
    id,
    name,
    title,
    start,
    timeOrEpoch(wire, 'endTime'),
    channelId,
    textOf(asset.language),
  );
  title.events = [event];
  event.pcRatings = unlessEmpty(pcRatingsFromJson(asset)) ?? title.pcRatings;
  event.pictures = unlessEmpty(picturesFromJson(asset)) ?? title.pictures;
  event.isLiveBroadcast = Boolean(asset.live);
  event.isFast = Boolean(asset.isFast);
  if (asset.isTimeshiftEnabled === true) event.tstvContents = [replayFromJson(event, asset)];
  return event;
}

function timeOrEpoch(wire: WireRecord, name: string): Date {
  return new Date(wire.fields[name] ? wire.timeMs(name) : 0);
}

function unlessEmpty<Item>(items: Item[]): Item[] | undefined {
  return items.length > 0 ? items : undefined;
}

/** Catch-up is free for whoever has the channel, from the start of the event until its window ends. */
function replayFromJson({ id, start }: EventObject, asset: Fields): ContentObject {
  const end = dateOf(asset.TSTVAvailabilityEnd);
  const product = new ProductObject(id);
  product.type = ProductType.Free;
  product.entitlementState = EntitlementState.Entitled;
  product.relationStart = start;
  product.relationEnd = end;
  const content = new ContentObject(id, [product], EntitlementState.Entitled);
  content.firstAvailability = start;
  content.lastAvailability = end;
  content.entitlementEnd = end;
  content.duration = numberOf(asset.duration);
  return content;
}
