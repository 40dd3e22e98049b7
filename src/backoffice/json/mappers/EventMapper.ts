import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { WireRecord } from '../../../core/wire';
import { readEach, readRecord } from '../../../core/wire';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleType } from '../../../model/media/mediaTypes';
import type { Picture } from '../../../model/pictures/Picture';
import { relatedAsset } from './assetParts';
import { contentsFromEventJson } from './contentsMapper';
import type { MappingOptions } from './MappingOptions';
import { picturesFromJson } from './PictureMapper';
import { pcRatingsFromJson } from './RatingsMapper';
import { titleFromJson } from './TitleMapper';

const AS_PROGRAMME: MappingOptions = { titleType: TitleType.EPG };

/** What an event takes from its programme where it has none of its own. */
type Programme = Pick<MediaObject, 'pictures' | 'pcRatings'>;

/** An event that the guide holds is continued on a copy: it keeps its name, times, title and what was learnt of it. */
export function eventFromJson(json: unknown): EventObject {
  const wire = readRecord(json, 'event');
  const asset = wire.fields;
  const id = wire.id('uid');
  const channelId = idOf(asset.stationUid) || idOf(relatedAsset(asset, 'event-epg-station').uid);
  if (!channelId) throw wire.error('stationUid', `eventFromJson: lack of data: no channel JSON for: ${id}`);

  const programmeAsset = relatedAsset(asset, 'event-related-asset');
  const cached = mw.catalog.getEpgCacheEventById(id, channelId);
  const event = cached?.copy() ?? createEvent(wire, id, channelId, programmeAsset);
  const programme = cached ? programmeFromJson(programmeAsset) : event.title;
  event.pcRatings = firstFilled(pcRatingsFromJson(asset), programme.pcRatings, event.pcRatings);
  event.pictures = getEventPictures(asset, event, programme);
  event.isLiveBroadcast ||= Boolean(asset.live);
  if (asset.isFast != null) event.isFast = Boolean(asset.isFast);
  if (asset.isTimeshiftEnabled === true) {
    event.tstvContents = contentsFromEventJson(asset, !cached && asset.startTime ? event.start : undefined);
  }
  return event;
}

/** Ordered by their start. */
export function eventsFromJson(json: unknown): EventObject[] {
  return readEach(json, 'events', eventFromJson).sort((a, b) => a.start.getTime() - b.start.getTime());
}

export function getEventPictures(asset: Fields, event: EventObject, programme: Programme): readonly Picture[] {
  return firstFilled(picturesFromJson(asset), programme.pictures, event.pictures);
}

function createEvent(wire: WireRecord, id: string, channelId: string, programmeAsset: Fields): EventObject {
  const asset = wire.fields;
  const title = titleFromJson(programmeAsset, AS_PROGRAMME);
  const start = wire.optionalDate('startTime') ?? new Date(0);
  const end = wire.optionalDate('endTime') ?? new Date(0);
  const name = title.name || textOf(asset.title);
  const event = new EventObject(id, name, title, start, end, channelId, textOf(asset.language));
  title.events = [event];
  return event;
}

function programmeFromJson(asset: Fields): Programme {
  return { pictures: picturesFromJson(asset), pcRatings: pcRatingsFromJson(asset) };
}

function firstFilled<List extends readonly unknown[]>(own: List, ofProgramme: List, held: List): List {
  if (own.length > 0) return own;
  return ofProgramme.length > 0 ? ofProgramme : held;
}
