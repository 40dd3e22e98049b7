import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError } from '../../../src/backoffice/xml/protocol/errorCodes';
import { durationToMs } from '../../../src/core/duration';
import { isEpisodeAiring } from '../../catalogue/episodes';
import { keepPlaceInRecording } from '../../household/places';
import type { RecordingWishes, SeriesScope } from '../../household/recordings';
import { RecordingRefusal } from '../../household/recordings';
import { Refusal } from '../../server/jsonReply';
import type { Arguments } from '../readQuery';
import { canRecordWhatRuns } from '../schema/channels';
import { Resource, requireItem } from '../schema/Resource';
import type { Inquiry } from '../schema/schema';
import type { Action, Actions } from './action';
import { targetOf, textIn, toEach } from './action';
import { placeIn, restrictContinuing, viewerOf } from './lists';

const REFUSALS: Readonly<Record<RecordingRefusal['reason'], QuorinInternalError>> = {
  noRoom: QuorinInternalError.EQuotaExceeded,
  tooLongPast: QuorinInternalError.ERecordingOutsideRecordingInThePastLimit,
  notAllowed: QuorinInternalError.EAccessEntitlementIssue,
};

const setBookmark = toEach('Recording', (recording, args, inquiry) => {
  if (recording.kind === 'programme') keepPlaceInRecording(viewerOf(inquiry), recording, placeIn(args, inquiry));
});

export const recordingActions = {
  'Event.Record'(targets, inquiry) {
    const { id, args } = targetOf(targets);
    const { household, nowMs } = inquiry;
    const event = requireItem('Event', id, inquiry);
    const isRunning = event.startMs <= nowMs && nowMs < event.endMs;
    try {
      if (isRunning && !canRecordWhatRuns(event.channel)) throw new RecordingRefusal('notAllowed');
      const recording = household.recorder.record(event, wishesIn(args), nowMs);
      return new Resource('Recording', recording, inquiry);
    } catch (error) {
      if (!(error instanceof RecordingRefusal)) throw error;
      throw new Refusal(HttpStatus.Forbidden, error.message, REFUSALS[error.reason]);
    }
  },

  'Series.Record'(targets, inquiry) {
    const { id, args } = targetOf(targets);
    const { household, nowMs } = inquiry;
    const found = requireItem('Series', id, inquiry);
    const series = 'series' in found ? found.series : found;
    const scope = scopeIn(args, {}, inquiry);
    return new Resource('Recording', household.recorder.recordSeries(series, scope, wishesIn(args), nowMs), inquiry);
  },

  'Recording.Update': toEach('Recording', (recording, args, inquiry) => {
    const scope = recording.kind === 'series' ? scopeIn(args, recording.scope, inquiry) : undefined;
    inquiry.household.recorder.change([recording.id], { ...wishesIn(args), scope }, inquiry.nowMs);
  }),

  // What is protected stays.
  'Recording.Delete': tellsRecorder('delete'),
  'Recording.Cancel': tellsRecorder('cancel'),
  'Recording.Resume': tellsRecorder('resume'),

  'Recording.SetPersonalBookmark': setBookmark,
  'Recording.SetBookmark': setBookmark,
  'Recording.SetContinueWatchingRestriction': toEach('Recording', ({ id }, args, inquiry) => {
    restrictContinuing(id, args, inquiry);
  }),
} satisfies Actions;

function tellsRecorder(wish: 'delete' | 'cancel' | 'resume'): Action {
  return toEach('Recording', ({ id }, _args, { household, nowMs }) => household.recorder[wish]([id], nowMs));
}

function wishesIn(args: Arguments): RecordingWishes {
  const read = (name: string) => (args.has(name) ? durationToMs(textIn(args, name)) : undefined);
  const isProtected = textIn(args, 'IsDeleteProtected');
  return {
    guardMs: { before: read('GuardTimeStart'), after: read('GuardTimeEnd') },
    isProtected: isProtected ? isProtected === 'true' : undefined,
  };
}

/** A limit is lifted by "0", and that of an episode by "delete". */
function scopeIn(args: Arguments, present: SeriesScope, inquiry: Inquiry): SeriesScope {
  const change = <Limit>(name: string, limit: Limit | undefined, read: (text: string) => Limit) => {
    const text = textIn(args, name);
    if (!text) return limit;
    return text === '0' || text === 'delete' ? undefined : read(text);
  };
  return {
    fromSeason: change('SeedSeriesNumber', present.fromSeason, Number),
    channelUid: change('SeedChannelId', present.channelUid, String),
    newSinceMs: change('RecordOnlyNewSince', present.newSinceMs, Date.parse),
    after: change('SeedEventId', present.after, (id) => {
      const event = requireItem('Event', id, inquiry);
      if (isEpisodeAiring(event)) return event;
      throw new Refusal(HttpStatus.BadRequest, 'SeedEventId: expected an episode');
    }),
  };
}
