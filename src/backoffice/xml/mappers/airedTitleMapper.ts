import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { modelContext } from '../../../model/ModelContext';
import type { EventObject } from '../../../model/media/EventObject';
import { TitleType } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import { eventFromJson } from './eventMapper';
import { itemsOf } from './itemsOf';
import { titleFromJson } from './titleMapper';
import { flagOf } from './values';

type AiringsName = 'Events' | 'BestEvents';

/** With the airings that were asked for, which share it. */
export function airedTitleFromJson(json: Fields, season?: Fields, airings: AiringsName = 'Events'): TitleObject {
  const isAired = fieldsOf(json[airings]).Event !== undefined;
  const title = titleFromJson(json, isAired ? TitleType.EPG : TitleType.VOD, season);
  const events: EventObject[] = [];
  for (const eventJson of itemsOf(json, airings, 'Event')) {
    const event = eventFromJson(eventJson, title);
    // A repeat that is yet to come can be watched as it was aired before.
    if (flagOf(eventJson.IsRepeat)) event.pastTSTVEvent ??= events.find(({ tstvContents }) => tstvContents);
    events.push(event);
  }
  if (events.length > 0) title.events = events;
  return title;
}

/** A programme shows itself as its latest airing, or as the first that is yet to come. */
export function mediaFromTitleJson(json: Fields, airings?: AiringsName): TitleObject | EventObject {
  const title = airedTitleFromJson(json, undefined, airings);
  const nowMs = modelContext.nowMs();
  return title.events.find(({ start }) => start.getTime() < nowMs) ?? title.events[title.events.length - 1] ?? title;
}
