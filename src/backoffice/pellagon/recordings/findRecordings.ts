import { compactMap } from '../../../core/lists';
import type { Sorting } from '../../../model/catalog/sorting';
import { isEvent, isSeriesRecording, isSingleRecording } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEpisode } from '../../../model/media/mediaParts';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import type { RecordingCacheData } from '../../../model/recordings/recordingTypes';
import { RecordingStatus, SortRecordingsBy } from '../../../model/recordings/recordingTypes';
import { seriesStateId } from '../../../model/recordings/seriesStateId';
import { adapterContext } from '../../core/AdapterContext';
import type { RecordingStates, RecordingsQuery } from '../../core/adapter/RecordingOperations';
import type { RecordingList } from './recordingMapper';
import { isRecordedAsSuch, seriesRecordingId } from './recordingMapper';

const { Scheduled, Recording, Recorded, Failed, Deleted, Suspended, Active, Completed } = RecordingStatus;
const STATUSES = [Scheduled, Recording, Recorded, Failed, Deleted, Suspended, Active, Completed];

type Filter = Pick<RecordingsQuery, 'status' | 'fetchEmptySeries'>;

/** Each part of the query narrows the list, but an id names one recording. */
export function findRecordings(list: RecordingList, query: RecordingsQuery): RecordingObject[] {
  const { id, type, sortBy, offset = 0, limit = Number.POSITIVE_INFINITY } = query;
  const all = [...list.series, ...list.programmes];
  if (id) return all.filter((recording) => recording.id === id);
  const found = findCandidates(list, query).filter(
    (recording) => (!type || recording.recordingType === type) && hasStatus(recording, query),
  );
  return sort(found, sortBy, query).slice(offset, offset + limit);
}

/** Of programmes, and of the series that are recorded as such. */
export function statesOf({ programmes, series }: RecordingList): RecordingStates {
  const states = new Map<string, RecordingCacheData>();
  for (const recording of [...series.filter(isRecordedAsSuch), ...programmes]) {
    const { recordingType, recordOnlyNewSince, status = RecordingStatus.Failed } = recording;
    const id = isSeriesRecording(recording)
      ? seriesStateId(recording.series?.id, recording.channelId)
      : recording.event?.id;
    const isChildRecording = recording.parentRecordingId !== undefined;
    if (id) states.set(id, { status, recordingType, isChildRecording, recordOnlyNewSince });
  }
  return states;
}

function findCandidates(list: RecordingList, query: RecordingsQuery): readonly RecordingObject[] {
  const { parentRecording, media, type, sortBy } = query;
  if (parentRecording) return list.series.find(({ id }) => id === parentRecording.id)?.recordings ?? [];
  if (media) return findRecordingsOf(list, media);
  if (type) return [...list.series, ...list.programmes];
  // What expires is one programme, never a series.
  if (sortBy?.type === SortRecordingsBy.ExpiryDate) return list.programmes;
  return compactMap([...list.series, ...list.programmes.filter(isAlone)], (recording) => collapse(recording, query));
}

/** A programme has its own recording, and that of its series on its channel. */
function findRecordingsOf({ programmes, series }: RecordingList, media: MediaObject): RecordingObject[] {
  const recorded = series.filter(isRecordedAsSuch);
  if (!isEvent(media)) return recorded.filter((recording) => recording.series?.id === media.id);
  const parentId = seriesRecordingId(media.channelId, findEpisode(media)?.seriesId);
  return [...programmes.filter(({ event }) => event?.id === media.id), ...recorded.filter(({ id }) => id === parentId)];
}

function isAlone({ parentRecordingId, customProperties }: RecordingObject): boolean {
  return !parentRecordingId && !customProperties.virtualParentRecordingId;
}

/** A folder for a single programme would only be in the way. */
function collapse(recording: RecordingObject, filter: Filter): RecordingObject {
  if (!isSeriesRecording(recording) || isRecordedAsSuch(recording)) return recording;
  const [first, ...others] = listChildren(recording, filter);
  return first && others.length === 0 ? first : recording;
}

function hasStatus(recording: RecordingObject, filter: Filter): boolean {
  const { status: wanted, fetchEmptySeries } = filter;
  if (!wanted) return true;
  if (isSingleRecording(recording)) return wanted.some((status) => status === listedStatusOf(recording));
  return listChildren(recording, filter).length > 0 || (fetchEmptySeries === true && isRecordedAsSuch(recording));
}

/** An operator decides on which side stands what is being recorded. */
function listedStatusOf({ status }: RecordingObject): RecordingStatus | undefined {
  return status === Recording && !adapterContext.settings.ongoingRecordingsAreRecorded ? Scheduled : status;
}

function listChildren({ recordings = [] }: RecordingObject, filter: Filter): readonly RecordingObject[] {
  return recordings.filter((child) => hasStatus(child, filter));
}

function sort(found: RecordingObject[], sorting: Sorting<SortRecordingsBy> | undefined, filter: Filter) {
  const sign = sorting?.ascending ? 1 : -1;
  switch (sorting?.type) {
    case SortRecordingsBy.Name:
      return found.sort((a, b) => sign * compareNames(a, b));
    case SortRecordingsBy.Start:
    case SortRecordingsBy.Create: {
      const property = sorting.type === SortRecordingsBy.Start ? 'airedDateTime' : 'createDateTime';
      // A series counts as its latest programme of those that are asked for.
      const latestMs = (recording: RecordingObject): number =>
        isSeriesRecording(recording)
          ? Math.max(0, ...listChildren(recording, filter).map(latestMs))
          : (recording.customProperties[property]?.getTime() ?? 0);
      return found.sort((a, b) => compareTimes(latestMs(a), latestMs(b), sign));
    }
    case SortRecordingsBy.ExpiryDate:
      return found.sort(
        (a, b) =>
          compareTimes(a.expiryDate?.getTime() ?? 0, b.expiryDate?.getTime() ?? 0, sign) ||
          sign * (orderOf(a) - orderOf(b) || compareNames(a, b)),
      );
    default:
      return found;
  }
}

/** Without a time comes last, in either direction. */
function compareTimes(a: number, b: number, sign: number): number {
  return a && b ? sign * (a - b) : Number(!a) - Number(!b);
}

function compareNames({ name: a }: RecordingObject, { name: b }: RecordingObject): number {
  return Number(a > b) - Number(a < b);
}

function orderOf({ status }: RecordingObject): number {
  return status ? STATUSES.indexOf(status) : -1;
}
