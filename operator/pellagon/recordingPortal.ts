/*
 * Serves the requests about recordings: listing, scheduling, changing, deleting and searching,
 * with the household's recorder as the state behind them all. Handlers for a single recording find
 * it through requireProgramme or requireSeries, which look in the same lists that clients receive,
 * and then pass its id to the recorder with the current time. Bodies are read by wishesIn, and
 * answers are built by recordingJson and seriesJson; between them they convert the clients'
 * seconds and the recorder's milliseconds. The version is a hash of those answers, so a new field
 * in them changes it too.
 */
import { createHash } from 'node:crypto';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { RecordingEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import { NdvrRecordingError } from '../../src/backoffice/pellagon/protocol/vocabulary';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import { keepPlaceInRecording } from '../household/places';
import { formatOf, recordedSubjectOf } from '../household/playback';
import type { ProgrammeRecording, RecordingOptions, RecordingWishes, SeriesRecording } from '../household/recordings';
import { programmesOf, RecordingRefusal } from '../household/recordings';
import type { Handlers } from '../server/endpointRouting';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { jsonBodyOf, requireText, requireTexts } from '../server/request';
import { eventJson, streamsJson } from './assetJson';
import type { Viewing } from './call';
import { unlessEmpty } from './call';
import { rulesOf } from './channelRules';
import { ratingOf } from './ratings';

export interface RecordingCall extends Viewing {
  readonly request: OperatorRequest;
}

/** After that it is gone, unless it is protected. */
const RETENTION_MS = 90 * DAY_MS;
const DONE = { message: 'Success' };

/**
 * Turns the reasons for which a recording is refused into a status and, where there is one, an
 * error code for the client. The type demands an entry for each reason, so a new one doesn't
 * compile until it is added here.
 */
const REFUSALS: Readonly<Record<RecordingRefusal['reason'], readonly [status: number, error?: NdvrRecordingError]>> = {
  noRoom: [HttpStatus.Conflict, NdvrRecordingError.ErrorQuota],
  tooLongPast: [HttpStatus.UnprocessableEntity, NdvrRecordingError.ErrorEventNotAir],
  notAllowed: [HttpStatus.Forbidden],
};

/** Times are seconds, but in events and in bookmarks. */
export const recordingHandlers: Handlers<typeof RecordingEndpoints, RecordingCall> = {
  /** Another one whenever the lists have changed. */
  get_recordings_version(call) {
    const lists = [
      listProgrammes(call).map((one) => recordingJson(one, call)),
      listSeries(call).map((one) => seriesJson(one, call)),
    ];
    // The first four bytes of the hash become a whole number from 0 to 4294967295. As the hash
    // covers the full answers, a new bookmark or a changed protection gives another version, not
    // just an added recording.
    return { version: createHash('sha1').update(JSON.stringify(lists)).digest().readUInt32BE() };
  },

  get_recordings: (call) => ({ recordings: unlessEmpty(listProgrammes(call).map((one) => recordingJson(one, call))) }),

  get_series: (call) => ({ series: unlessEmpty(listSeries(call).map((one) => seriesJson(one, call))) }),

  get_account_info({ household: { recorder }, nowMs }) {
    const storage = { totalMinutes: recorder.spaceMinutes, usedMinutes: recorder.getTakenMinutes(nowMs) };
    // 90 days are given as 2160 hours.
    return { ndvr: { storage, recRetentionHours: RETENTION_MS / HOUR_MS } };
  },

  get_recording_playbackurls(call, { recordingId }) {
    const recording = requireProgramme(call, recordingId);
    const subject = orNotFound(recordedSubjectOf(recording), 'stream');
    return { playbackUrls: streamsJson(subject, formatOf(recording.event), call) };
  },

  schedule_recording({ request, household, catalogue, nowMs }) {
    const body = jsonBodyOf(request);
    const event = orNotFound(catalogue.guide.findEvent(requireText(body.eventId, 'eventId')), 'event');
    // The channel's rule throws the same kind of refusal as the recorder, so that both are
    // translated in one place. Any other error passes through unchanged.
    try {
      if (!rulesOf(event.channel, household).isRecordable) throw new RecordingRefusal('notAllowed');
      return { ...DONE, recordingId: household.recorder.record(event, wishesIn(body), nowMs).id };
    } catch (error) {
      if (!(error instanceof RecordingRefusal)) throw error;
      const [status, reason] = REFUSALS[error.reason];
      throw new Refusal(status, error.message, reason);
    }
  },

  /** Of one channel. */
  schedule_series(call) {
    const { request, household, catalogue, nowMs } = call;
    const { seriesId, channelId, firstRunOnly, ...body } = jsonBodyOf(request);
    const series = catalogue.library.series.find(({ uid }) => uid === seriesId);
    // firstRunOnly is kept as a moment: now if it is set, undefined if not. seriesJson turns it
    // back into a flag by asking whether the moment is there.
    const scope = { channelUid: requireText(channelId, 'channelId'), newSinceMs: firstRunOnly ? nowMs : undefined };
    const recording = household.recorder.recordSeries(orNotFound(series, 'series'), scope, wishesIn(body), nowMs);
    return {
      ...DONE,
      series: seriesJson(recording, call),
      scheduled: programmesOf(recording).map(({ id: recordingId }) => ({ recordingId })),
    };
  },

  /** What is there is deleted, and anything else isn't recorded any more. */
  delete_recording(call, { recordingId }) {
    const { id, state } = requireProgramme(call, recordingId);
    // Only a finished recording is deleted. One in any other state, a failed one included, is
    // cancelled.
    call.household.recorder[state === 'done' ? 'delete' : 'cancel']([id], call.nowMs);
    return DONE;
  },

  /** What is protected stays. */
  delete_recordings({ request, household, nowMs }) {
    // Nothing is looked up first, unlike for a single recording, so an id that isn't in the list
    // causes no 'recording' refusal here.
    household.recorder.delete(requireTexts(jsonBodyOf(request).recordingIds, 'recordingIds'), nowMs);
    return DONE;
  },

  /** What it has recorded stays. */
  cancel_series(call, { seriesId }) {
    // requireSeries knows only active series, so one that is no longer active is answered as not
    // found.
    call.household.recorder.cancel([requireSeries(call, seriesId).id], call.nowMs);
    return DONE;
  },

  modify_recording(call, { recordingId }) {
    const { household, nowMs, request } = call;
    const recording = requireProgramme(call, recordingId);
    // The bookmark is taken out because it belongs to the main profile and not to the recorder.
    // What the body lacks becomes undefined in wishesIn, so sending a bookmark alone leaves
    // buffers and protection standing.
    const { bookmark, ...body } = jsonBodyOf(request);
    household.recorder.change([recording.id], wishesIn(body), nowMs);
    if (typeof bookmark === 'number') {
      // Clients send milliseconds and the place is kept in seconds: 90000 becomes 90, and
      // recordingJson multiplies it again.
      keepPlaceInRecording(household.mainProfile, recording, { progressS: bookmark / 1000, nowMs });
    }
    return DONE;
  },

  /** Its buffers stay. */
  modify_series(call, { seriesId }) {
    const { household, nowMs, request } = call;
    const recording = requireSeries(call, seriesId);
    const { firstRunOnly, recordingProtected } = jsonBodyOf(request);
    const newSinceMs = firstRunOnly ? nowMs : undefined;
    // There are three cases. Without firstRunOnly the scope stays as it is, with true it begins
    // anew at the present moment, and with false the moment is removed. The spread keeps the
    // channel in each of them.
    const scope = firstRunOnly === undefined ? recording.scope : { ...recording.scope, newSinceMs };
    // Only the protection is handed to wishesIn, so buffers in the body have no effect.
    household.recorder.change([recording.id], { ...wishesIn({ recordingProtected }), scope }, nowMs);
    return DONE;
  },

  search_ndvr(call) {
    // Both sides are put in lower case, and a part of a title is enough: "news" finds "Evening
    // News". The title of the event and that of its programme are both tried, in the language of
    // the call.
    const phrase = requireText(call.request.query.get('kwds'), 'kwds').toLowerCase();
    const found = listProgrammes(call).filter(({ event }) =>
      [event, event.programme].some(({ title }) => title[call.language].toLowerCase().includes(phrase)),
    );
    return { search: { hits: { hits: found.map(({ id: recordingId }) => ({ _source: { recordingId } })) } } };
  },
};

function recordingJson(recording: ProgrammeRecording, call: RecordingCall): JsonRecord {
  const { id, event, startMs, endMs, state } = recording;
  // Places are read from the main profile, where modify_recording puts them. A recording without
  // one is answered with 0.
  const bookmark = call.household.mainProfile.bookmarks.get(id);
  return {
    ...optionsJson(recording),
    recordingId: id,
    channelId: event.channel.uid,
    event: eventJson(event, call),
    rating: ratingOf(event.programme),
    recordingStartTime: startMs / 1000,
    recordingEndTime: endMs / 1000,
    recordingExpiryTime: (endMs + RETENTION_MS) / 1000,
    recordingError: state === 'failed' ? NdvrRecordingError.ErrorQuota : NdvrRecordingError.ErrorNone,
    bookmark: (bookmark?.progress ?? 0) * 1000,
  };
}

function seriesJson(recording: SeriesRecording, { language }: RecordingCall): JsonRecord {
  return {
    ...optionsJson(recording),
    id: recording.id,
    title: recording.series.title[language],
    channelId: findChannelId(recording),
    seriesId: recording.series.uid,
    firstRunOnly: recording.scope.newSinceMs !== undefined,
  };
}

function optionsJson({ guardMs, isProtected }: RecordingOptions): JsonRecord {
  return { preBuffer: guardMs.before / 1000, postBuffer: guardMs.after / 1000, recordingProtected: isProtected };
}

/**
 * A value of the wrong type counts as not sent: the text "120" changes nothing. The number 0 is a
 * real wish, for no buffer at all.
 */
function wishesIn({ preBuffer, postBuffer, recordingProtected }: JsonRecord): RecordingWishes {
  return {
    guardMs: {
      before: typeof preBuffer === 'number' ? preBuffer * 1000 : undefined,
      after: typeof postBuffer === 'number' ? postBuffer * 1000 : undefined,
    },
    isProtected: typeof recordingProtected === 'boolean' ? recordingProtected : undefined,
  };
}

function listProgrammes({ household, nowMs }: RecordingCall): ProgrammeRecording[] {
  return household.recorder.getProgrammes(nowMs);
}

/** Those that go on. What a cancelled one has recorded stands by itself. */
function listSeries({ household, nowMs }: RecordingCall): SeriesRecording[] {
  // The last filter drops a series for which no channel can be named, which happens when it is
  // bound to none and has no programmes yet.
  return household.recorder
    .getRecordings(nowMs)
    .filter((recording): recording is SeriesRecording => recording.kind === 'series' && recording.isActive)
    .filter(findChannelId);
}

/** These clients know series by channel. The other protocols record one from all. */
function findChannelId(recording: SeriesRecording): string | undefined {
  // A series bound to no channel goes by that of its first programme.
  return recording.scope.channelUid ?? programmesOf(recording)[0]?.event.channel.uid;
}

/**
 * The search covers only the recordings of this household at this moment, so an id from elsewhere
 * is answered as not found.
 */
function requireProgramme(call: RecordingCall, recordingId: string): ProgrammeRecording {
  return orNotFound(
    listProgrammes(call).find(({ id }) => id === recordingId),
    'recording',
  );
}

function requireSeries(call: RecordingCall, seriesId: string): SeriesRecording {
  return orNotFound(
    listSeries(call).find(({ id }) => id === seriesId),
    'series',
  );
}
