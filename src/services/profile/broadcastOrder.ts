import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { compareByTitleAscending } from '../../model/media/mediaLists';

enum WatchListEventGroup {
  Live = 'Live',
  TSTV = 'TSTV',
  PVR = 'PVR',
  Future = 'Future',
  Other = 'Other',
}

const SHOWN_GROUPS = [
  WatchListEventGroup.Live,
  WatchListEventGroup.TSTV,
  WatchListEventGroup.PVR,
  WatchListEventGroup.Future,
];

function getEventGroupName(event: EventObject): WatchListEventGroup {
  if (event.isNow) return WatchListEventGroup.Live;
  if (event.isFuture) return WatchListEventGroup.Future;
  if (event.isRecorded) return WatchListEventGroup.PVR;
  return event.hasTstv ? WatchListEventGroup.TSTV : WatchListEventGroup.Other;
}

/** The broadcasts of a title as they are offered. Those that can't be seen any more are left out. */
export function sortEvents(events: readonly EventObject[]): EventObject[] {
  return SHOWN_GROUPS.flatMap((group) =>
    events.filter((event) => getEventGroupName(event) === group).sort(compareByStartAndChannel),
  );
}

/** In milliseconds from now; `Infinity` when all are over. */
export function findNearestEndingAfterNow(events: readonly EventObject[], nowMs: number): number {
  return Math.min(...events.map(({ end }) => end.getTime() - nowMs).filter((leftMs) => leftMs >= 0));
}

function compareByStartAndChannel(a: EventObject, b: EventObject): number {
  const order = a.start.getTime() - b.start.getTime();
  if (order !== 0) return order;
  const [first, second] = [a, b].map(({ channelId }) => mw.catalog.getChannelById(channelId));
  return first && second ? compareByTitleAscending(first, second) : 0;
}
