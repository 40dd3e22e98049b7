/*
 * Builds an EventObject from an airing and the programme related to it. The programme is read
 * first, as a title of type EPG, because the event takes its name, ratings and pictures from it or
 * falls back on it. Lists of events are read one by one and then sorted.
 */
import { idOf, textOf } from '../../../core/lenient';
import { readEach, readRecord } from '../../../core/wire';
import { EventObject } from '../../../model/media/EventObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { shareText } from '../../core/SharedValues';
import { relatedAsset } from './assetParts';
import { contentsFromEventJson } from './contentsMapper';
import type { MappingOptions } from './MappingOptions';
import { picturesFromJson } from './PictureMapper';
import { pcRatingsFromJson } from './RatingsMapper';
import { titleFromJson } from './TitleMapper';
import { timeFromJson } from './timeMapper';

const AS_PROGRAMME: MappingOptions = { titleType: TitleType.EPG };

export function eventFromJson(json: unknown): EventObject {
  const wire = readRecord(json, 'event');
  const asset = wire.fields;
  const id = wire.id('uid');
  // The id on the airing itself wins, then the uid of its related station. Without either the
  // event can't be placed on a channel, so reading it fails.
  const channelId = shareText(idOf(asset.stationUid) || idOf(relatedAsset(asset, 'event-epg-station').uid));
  if (!channelId) throw wire.error('stationUid', `eventFromJson: lack of data: no channel JSON for: ${id}`);

  const title = titleFromJson(relatedAsset(asset, 'event-related-asset'), AS_PROGRAMME);
  // timeFromJson is tried first, and the reader's own date parsing only when it gives nothing.
  const start = timeFromJson(asset.startTime) ?? wire.optionalDate('startTime');
  const end = timeFromJson(asset.endTime) ?? wire.optionalDate('endTime');
  const name = title.name || textOf(asset.title);
  const event = new EventObject(id, name, title, start, end, channelId, textOf(asset.language));
  // Title and event point at each other, so this link can be set only once the event exists.
  title.events = [event];
  event.pcRatings = ownOrOf(title.pcRatings, pcRatingsFromJson(asset));
  event.pictures = ownOrOf(title.pictures, picturesFromJson(asset));
  event.isLiveBroadcast = Boolean(asset.live);
  event.isFast = Boolean(asset.isFast);
  // Needs an explicit true; for any other value tstvContents isn't set here.
  if (asset.isTimeshiftEnabled === true) event.tstvContents = contentsFromEventJson(asset, start);
  return event;
}

/** Ordered by their start. */
export function eventsFromJson(json: unknown): EventObject[] {
  return readEach(json, 'events', eventFromJson).sort((a, b) => a.start.getTime() - b.start.getTime());
}

/** An event has what its programme has, unless it brings its own. */
export function ownOrOf<List extends readonly unknown[]>(programme: List, own: List): List {
  // The lists are not merged: a programme with G and an event with PG give just PG, while an event
  // with an empty list gives G.
  return own.length > 0 ? own : programme;
}
