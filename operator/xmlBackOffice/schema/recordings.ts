/*
 * Describes a household's recordings as resources, with their properties and the relations that
 * lead from them to events, titles, series and one another. A recording is a programme, a season
 * or a series, told apart by `kind`, and one schema serves all three by leaving undefined or empty
 * what a kind doesn't have. The schema, the list of recorded titles and the test for a recorded
 * event all draw on `listRecordings`, so they answer from the same list. Recorded titles group the
 * programmes in it by what was broadcast.
 */
import {
  QuorinRecordingErrorCode,
  QuorinRecordingState,
  QuorinRecordingType,
} from '../../../src/backoffice/xml/protocol/vocabulary';
import { unique } from '../../../src/core/lists';
import type { GuideEvent, Series } from '../../catalogue/assets';
import { isEpisodeAiring } from '../../catalogue/episodes';
import { recordedSubjectOf } from '../../household/playback';
import type { ProgrammeRecording, Recording, SeriesRecording } from '../../household/recordings';
import { programmesOf } from '../../household/recordings';
import type { RecordedTitle } from './items';
import { durationText, titleIdOf, titleOnTv } from './items';
import { perInquiry } from './perInquiry';
import { personal } from './personal';
import { propertiesOf } from './propertiesOf';
import type { Inquiry, Property, Schema } from './schema';
import { titles } from './titles';

/**
 * Typed over every state of a programme, so a state added there doesn't compile until it gets its
 * word here.
 */
const STATES: Readonly<Record<ProgrammeRecording['state'], QuorinRecordingState>> = {
  planned: QuorinRecordingState.Scheduled,
  running: QuorinRecordingState.Recording,
  done: QuorinRecordingState.Complete,
  failed: QuorinRecordingState.Failed,
};

/**
 * Holds more than one kind, so a caller that wants single programmes has to filter by `kind`.
 */
export const listRecordings = perInquiry(({ household, nowMs }) => household.recorder.getAll(nowMs));

/** By event. */
const getRecorded = perInquiry((inquiry) => {
  const programmes = listRecordings(inquiry).filter((recording) => recording.kind === 'programme');
  // A failed recording adds nothing, so its event counts as not recorded, while a planned one
  // counts already. With events a planned, b failed and c done, the set holds a and c.
  return new Set(programmes.flatMap(({ state, event }) => (state === 'failed' ? [] : event.uid)));
});

/**
 * The schema below takes these over through `propertiesOf`, so for a season or a series each of
 * them is undefined. Those from `personal` get to see an object with nothing but the recording's
 * id as `uid`.
 */
const programmes: Readonly<Record<string, Property<ProgrammeRecording>>> = {
  ...propertiesOf(personal, ({ id }: ProgrammeRecording) => ({ uid: id })),
  State: ({ state }) => STATES[state],
  // The state holds no cause, so every failed recording reports the same code.
  ErrorCode: ({ state }) => (state === 'failed' ? QuorinRecordingErrorCode.QuotaExceeded : undefined),
  ChannelId: ({ event }) => event.channel.uid,
  // Start and end are those of the event; the actual times further down are the recording's own.
  StartTime: ({ event }) => new Date(event.startMs),
  EndTime: ({ event }) => new Date(event.endMs),
  // Whatever is no longer planned has a start, but only what is done has an end. A running or
  // failed recording thus tells the first and not the second.
  ActualStartTime: ({ state, startMs }) => (state === 'planned' ? undefined : new Date(startMs)),
  ActualEndTime: ({ state, endMs }) => (state === 'done' ? new Date(endMs) : undefined),
  // Measured on the recording and not on the event, and told for planned ones too.
  Duration: ({ startMs, endMs }) => durationText(endMs - startMs),
};

/** Of what its viewers have asked for. Seasons and episodes follow from that. */
const wishes: Readonly<Record<string, Property<SeriesRecording>>> = {
  SeedSeriesNumber: ({ scope }) => scope.fromSeason,
  // Compared with undefined and not tested for truth, so that a time of 0 would still become a
  // date.
  RecordOnlyNewSince: ({ scope: { newSinceMs } }) => (newSinceMs === undefined ? undefined : new Date(newSinceMs)),
};

/**
 * Members written after the two spreads win over members of the same name within them.
 */
export const recordings: Schema<'Recording'> = {
  idOf: ({ id }) => id,
  find: (id, inquiry) => listRecordings(inquiry).find((recording) => recording.id === id),
  properties: {
    ...propertiesOf(programmes, (recording: Recording) => (recording.kind === 'programme' ? recording : undefined)),
    ...propertiesOf(wishes, (recording: Recording) => (recording.kind === 'series' ? recording : undefined)),
    EventId(recording) {
      // A series tells the event after which it was asked to begin, if there is one. A season has
      // no event, so the result is undefined.
      const event = recording.kind === 'series' ? recording.scope.after : eventsOf(recording)[0];
      return event?.uid;
    },
    Type: ({ kind }) => (kind === 'programme' ? QuorinRecordingType.Event : QuorinRecordingType.Series),
    Name: (recording, { language }) => workOf(recording).title[language],
    FactoryState(recording, inquiry) {
      if (recording.kind === 'programme') return undefined;
      // A season has no activity of its own and takes that of its series. If the parent isn't in
      // the list, the season reads as suspended.
      const series = recording.kind === 'series' ? recording : parentOf(recording, inquiry)[0];
      const isActive = series?.kind === 'series' && series.isActive;
      return isActive ? QuorinRecordingState.Active : QuorinRecordingState.Suspended;
    },
    SeriesId: (recording) => (recording.kind === 'programme' ? undefined : workOf(recording).uid),
    // The `in` tests here and below pick the kinds that carry the field; for the others the value
    // is left out.
    CreateTime: (recording) => ('createdMs' in recording ? new Date(recording.createdMs) : undefined),
    // Of a series, the episode that is next, and the latest that has begun.
    NextScheduledStartTime: (recording) => startsOf(recording, true)[0],
    // The starts are in ascending order, so the last is the latest; an empty list gives undefined.
    PreviouslyScheduledStartTime: (recording) => startsOf(recording, false).at(-1),
    GuardTimeStart: (recording) => ('guardMs' in recording ? durationText(recording.guardMs.before) : undefined),
    GuardTimeEnd: (recording) => ('guardMs' in recording ? durationText(recording.guardMs.after) : undefined),
    // A kind without the field answers false here and is not left out.
    IsDeleteProtected: (recording) => 'isProtected' in recording && recording.isProtected,
    IsPersonal: () => false,
    // Either 0 or 1, judged by the parent's id alone, without looking whether that parent is in
    // the list.
    ParentRecordingCount: (recording) => Number('parentId' in recording && recording.parentId !== undefined),
  },
  relations: {
    ParentRecordings: { type: 'Recording', find: parentOf },
    ChildRecordings: {
      type: 'Recording',
      // One step down at a time: a series gives its seasons, a season its programmes, and a
      // programme nothing.
      find(recording) {
        if (recording.kind === 'series') return recording.seasons;
        return recording.kind === 'season' ? recording.recordings : [];
      },
    },
    Events: { type: 'Event', find: (recording) => eventsOf(recording) },
    Channels: { type: 'Channel', find: (recording) => eventsOf(recording).map(({ channel }) => channel) },
    Titles: { type: 'Title', find: (recording) => eventsOf(recording).map(titleOnTv) },
    SeriesCollection: {
      type: 'Series',
      // A season recording leads to the season itself and not to the series above it. A programme
      // that is no episode leads nowhere.
      find(recording) {
        if (recording.kind === 'series') return [recording.series];
        if (recording.kind === 'season') return [recording.season];
        return isEpisodeAiring(recording.event) ? [recording.event.programme.season] : [];
      },
    },
    Contents: {
      type: 'Content',
      // There is content only where `recordedSubjectOf` finds something to play, which is also
      // what opening a session for a recording asks for.
      find: (recording) =>
        recording.kind === 'programme' && recordedSubjectOf(recording)
          ? [{ kind: 'recording', asset: recording.event, recording }]
          : [],
    },
  },
};

/**
 * Has the id and the properties of the title inside it, and adds the recordings made of that
 * title.
 */
export const recordedTitles: Schema<'RecordedTitle'> = {
  idOf: ({ title }) => titleIdOf(title),
  properties: propertiesOf(titles.properties, ({ title }) => title),
  relations: {
    Titles: { type: 'Title', find: ({ title }) => [title] },
    Recordings: { type: 'Recording', find: ({ recordings }) => recordings },
  },
};

export function listRecordedTitles(inquiry: Inquiry): RecordedTitle[] {
  const programmes = listRecordings(inquiry).filter((recording) => recording.kind === 'programme');
  // One entry for each programme, however often it was recorded. Two recordings of film A and one
  // of film B give two entries, A with two recordings and B with one.
  return unique(programmes, ({ event }) => event.programme).map(({ event }) => ({
    title: titleOnTv(event),
    recordings: programmes.filter((recording) => recording.event.programme === event.programme),
  }));
}

/**
 * False where the recording of the event has failed.
 */
export function isRecorded({ uid }: GuideEvent, inquiry: Inquiry): boolean {
  return getRecorded(inquiry).has(uid);
}

/** Only that of a single programme has one. */
function eventsOf(recording: Recording): readonly GuideEvent[] {
  return recording.kind === 'programme' ? [recording.event] : [];
}

/**
 * Gives a season's own uid and title, not those of its series, so `SeriesId` and `Name` of a
 * season recording speak of the season.
 */
function workOf(recording: Recording): Pick<Series, 'uid' | 'title'> {
  if (recording.kind === 'series') return recording.series;
  return recording.kind === 'season' ? recording.season : recording.event;
}

/**
 * Without a parent id nothing matches and the list is empty.
 */
function parentOf(recording: Recording, inquiry: Inquiry): Recording[] {
  return listRecordings(inquiry).filter(({ id }) => 'parentId' in recording && id === recording.parentId);
}

/** Whatever the season, the earliest first. */
function startsOf(recording: Recording, isPlanned: boolean): Date[] {
  // With `isPlanned` false this keeps running, done and failed programmes alike. Sorting happens
  // on the mapped copy, so the recording's own order stays as it is.
  return programmesOf(recording)
    .filter(({ state }) => (state === 'planned') === isPlanned)
    .map(({ event }) => event.startMs)
    .sort((a, b) => a - b)
    .map((startMs) => new Date(startMs));
}
