import type { Fields } from '../../../core/lenient';
import { dateOf, idOf } from '../../../core/lenient';
import { EventObject } from '../../../model/media/EventObject';
import { TitleType } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import { contentsFromJson } from './contentMapper';
import { itemsOf } from './itemsOf';
import { productsFromJson } from './productMapper';
import { titleFromJson } from './titleMapper';
import { amountOf, flagOf } from './values';

/** `title` is what airs, where the event was asked for with it. */
export function eventFromJson(json: Fields, title = programmeFromJson(json)): EventObject {
  const [start, end] = [dateOf(json.AvailabilityStart), dateOf(json.AvailabilityEnd)];
  const event = new EventObject(idOf(json.id), title.name, title, start, end, idOf(json.ChannelId));
  takeFromTitle(event, title);
  if (json.TstvContents !== undefined) event.tstvContents = contentsFromJson(json, 'TstvContents');
  const isNetworkRecordingAllowed = flagOf(json.IsNetworkRecordingAllowed);
  if (isNetworkRecordingAllowed !== undefined) event.customProperties = { isNetworkRecordingAllowed };
  if (flagOf(json.IsRepeat)) event.pastTSTVEvent = findEarlierAiring(json, title);
  event.isRecorded = flagOf(json.IsRecorded) ?? false;
  event.isFirstShowing = flagOf(json.IsFirstShowing) ?? false;
  event.isLiveBroadcast = flagOf(json.IsLive) ?? false;
  event.isPPV = flagOf(json.IsPpv) ?? false;
  event.lastViewDate = dateOf(json.LastViewDate);
  if (json.Products !== undefined) event.products = productsFromJson(json);
  event.bookmark = amountOf(json.PersonalBookmark) ?? 0;
  event.isViewedCompletely = flagOf(json.IsPersonallyViewedCompletely) ?? false;
  return event;
}

export function eventsFromJson(json: Fields, title?: TitleObject): EventObject[] {
  return itemsOf(json, 'Events', 'Event').map((event) => eventFromJson(event, title));
}

/** As which a repeat that is yet to come can be watched already, where it was asked for. */
function findEarlierAiring(json: Fields, title: TitleObject): EventObject | undefined {
  const [work = {}] = itemsOf(json, 'Titles', 'Title');
  return eventsFromJson(work, title)[0];
}

/** An event shows itself by what it airs. */
function takeFromTitle(event: EventObject, { pictures, pcRatings, isAdult }: TitleObject): void {
  event.pictures = pictures;
  event.pcRatings = pcRatings;
  event.isAdult = isAdult;
}

function programmeFromJson(json: Fields): TitleObject {
  const [title = {}] = itemsOf(json, 'Titles', 'Title');
  return titleFromJson(title, TitleType.EPG);
}
