// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { mw } from '../../../core/mw';
import { HOUR_MS } from '../../../core/time';
import { TitleObject } from '../../../model/media/TitleObject';
import type { RecordingCacheData } from '../../../model/recordings/recordingTypes';
import { PVREvent, RecordingStatus } from '../../../model/recordings/recordingTypes';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, episodeOf } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { findRecordingButtonState } from './recordButton';
import { useRecordingButtonState } from './useRecordingButtonState';

const { Active, Completed, Deleted, Failed, Recorded, Recording, Scheduled, Suspended } = RecordingStatus;

interface Facts {
  readonly own?: Partial<RecordingCacheData>;
  readonly series?: Partial<RecordingCacheData>;
  readonly isSubscribed?: boolean;
  readonly keepStatesOfRecordings?: boolean;
}

/** Answers what the recording service knows, so that it can change. */
function setStage({ own, series, isSubscribed = true, keepStatesOfRecordings = true }: Facts) {
  const states = { event: own, series } as Record<string, RecordingCacheData | undefined>;
  const pvr = serviceWith({ getCachedData: (id: string) => states[id] });
  const configuration = { isNPVRPossible: true, keepStatesOfRecordings };
  bindFakeModelContext({ pvr, configuration });
  bindServices({ catalog: serviceWith({ getChannelById: () => ({ isSubscribed }) }), pvr, configuration });
  return states;
}

function airingIn(hours: number, title = new TitleObject()) {
  const startMs = Date.now() + hours * HOUR_MS;
  const event = airingOf(title, new Date(startMs), new Date(startMs + HOUR_MS));
  return Object.assign(event, { customProperties: { isNetworkRecordingAllowed: true } });
}

const [past, now, future] = [-2, -0.5, 1];
const byItsSeries = { status: Scheduled, isChildRecording: true };

it.each<[state: string | undefined, hours: number, facts: Facts]>([
  ['Record', future, {}],
  [undefined, future, { isSubscribed: false }],
  [undefined, past, {}],
  ['PlannedSingle', future, { own: { status: Scheduled } }],
  ['RecordingSingle', now, { own: { status: Scheduled } }],
  ['RecordingSingle', now, { own: { status: Recording } }],
  ['RecordedSingle', past, { own: { status: Recorded }, isSubscribed: false }],
  ['FailedSingle', past, { own: { status: Failed } }],
])('the button says %s for a film that airs in %f h, with %j', (state, hours, facts) => {
  setStage(facts);
  expect(findRecordingButtonState(airingIn(hours))).toBe(state);
});

it.each<[state: string | undefined, hours: number, facts: Facts]>([
  ['Record', future, {}],
  ['PlannedEpisode', future, { own: { status: Scheduled } }],
  ['RecordingEpisode', now, { own: byItsSeries }],
  ['RecordingSeriesEpisode', now, { own: { status: Recording, isChildRecording: true } }],
  ['RecordedEpisode', past, { own: { status: Recorded }, series: { status: Active } }],
  ['FailedEpisode', past, { own: { status: Failed } }],

  ['PlannedAllEpisodes', future, { series: { status: Active } }],
  ['PlannedNewEpisodes', future, { series: { status: Active, recordOnlyNewSince: new Date() } }],
  ['PlannedNextEpisodes', future, { own: byItsSeries, series: { status: Active, seedEventId: 'event' } }],
  ['PlannedSeriesEpisode', future, { own: byItsSeries }],
  ['PlannedEpisode', future, { own: { status: Scheduled }, series: { status: Active } }],

  ['Record', future, { own: byItsSeries, series: { status: Suspended } }],
  ['Record', future, { own: byItsSeries, series: { status: Deleted } }],
  ['PlannedEpisode', future, { own: { status: Scheduled }, series: { status: Suspended } }],
  [undefined, future, { series: { status: Completed } }],
])('the button says %s for an episode that airs in %f h, with %j', (state, hours, facts) => {
  setStage(facts);
  expect(findRecordingButtonState(airingIn(hours, episodeOf()))).toBe(state);
});

it.each([
  ['PlannedSingle', future],
  ['RecordingSingle', now],
  ['RecordedSingle', past],
])('where no states are kept, the programme’s own mark makes it say %s in %f h', (state, hours) => {
  setStage({ keepStatesOfRecordings: false });
  const event = airingIn(hours);
  event.isRecorded = true;
  expect(findRecordingButtonState(event)).toBe(state);
});

it('follows what is done elsewhere, while nothing else is drawn', () => {
  const states = setStage({});
  const event = airingIn(future, episodeOf());
  const { result } = renderHook(() => useRecordingButtonState(event));
  expect(result.current).toBe('Record');
  states.series = { status: Active } as RecordingCacheData;
  act(() => mw.pvr.notify(PVREvent.PVRRecordingsChanged));
  expect(result.current).toBe('PlannedAllEpisodes');
});
