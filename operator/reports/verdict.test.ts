/*
 * Judges made-up evenings and compares the sentences that come out. The helpers build one good
 * case: a film watched for 12 s from 20:01:03, with a report, a run log and a sitting that agree.
 * A test changes only what it is about, and `judgeEvening` fills in the rest before it calls
 * `judge`. Most expectations compare the whole list of faults, so a change to a helper can bring a
 * second fault into tests that seem unrelated.
 */
import { describe, expect, it } from 'vitest';
import type { AnalyticsPackage, SessionRunLogItem, ViewershipPayloadEvent } from '../../src/reporting/protocol/reports';
import {
  AssetType,
  DistributionType,
  EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode,
  SessionRunLogStopReason,
} from '../../src/reporting/protocol/reports';
import type { ReceivedPackage } from './Collector';
import type { Beacon, Sitting, Testimony } from './sittings';
import type { VerdictOptions } from './verdict';
import { judge } from './verdict';

/**
 * Not on a full minute, so that second 12 is 20:01:15 and second 22 is 20:01:25 in the sentences
 * below.
 */
const START_MS = Date.parse('2031-03-04T20:01:03Z');
const HOUR_MS = 3_600_000;
const { Play, SkipBack, Pause } = SessionRunLogPlaybackMode;

/**
 * The tests count in seconds from the start of the evening, and the judge in milliseconds since
 * the epoch.
 */
const at = (second: number) => START_MS + second * 1000;
const iso = (second: number) => new Date(at(second)).toISOString();

/** From one second of the evening to another. */
function segment(from: number, to: number, changes: Partial<SessionRunLogItem> = {}): SessionRunLogItem {
  // By default the place in the film equals the second of the evening, which holds only for a film
  // played from its start without a pause. Anything else has to bring its own indexes.
  return {
    assetId: 'film',
    assetPlayed: SessionRunLogAssetPlayed.MAIN,
    playbackMode: Play,
    startIndex: from * 1000,
    stopIndex: to * 1000,
    speed: 1,
    stopReason: SessionRunLogStopReason.Pause,
    startTime: iso(from),
    endTime: iso(to),
    ...changes,
  };
}

/** The film from its beginning, for 12 s. */
function report(changes: Partial<ViewershipPayloadEvent> = {}): ViewershipPayloadEvent {
  // The last segment must stop for the reason of the report, so a changed `eventType` goes into
  // the log as well. A test that brings its own `sessionRunLog` has to see to that itself.
  return {
    eventId: 'event-1',
    eventTimestamp: START_MS,
    profileId: 'noa-main',
    assetId: 'film',
    assetType: AssetType.Vod,
    distributionType: DistributionType.Streaming,
    duration: 12_000,
    epgEventId: '',
    epgStationId: '',
    errorCode: null,
    eventType: EventType.StopPlayback,
    startIndex: 0,
    stopIndex: 12_000,
    startUpTime: 300,
    contentLocation: 'VOD',
    sessionRunLog: [segment(0, 12, { stopReason: changes.eventType ?? EventType.StopPlayback })],
    ...changes,
  };
}

function sitting(changes: Partial<Sitting> = {}): Sitting {
  // It ends at the same second as the report. The 40 s fetched go beyond the 12 s watched, as a
  // player fetches ahead.
  return {
    accountId: 'noa',
    assetId: 'film',
    isCounted: true,
    startMs: START_MS,
    endMs: at(12),
    lastFetchedMs: at(8),
    fetched: [[0, 40]],
    spots: [],
    ...changes,
  };
}

function packageOf(
  viewershipEvent: readonly ViewershipPayloadEvent[],
  changes: Partial<ReceivedPackage> = {},
): ReceivedPackage {
  // Cast, because the judge reads only the lists of events and needs no header.
  const content = { viewershipEvent } as unknown as AnalyticsPackage;
  const profileIds = ['noa-main', 'noa-2'];
  // Received 3 s after the end of the viewing. A sign-in within 5 s after that makes the answer
  // unsure, which one of the tests uses.
  return { accountId: 'noa', profileIds, receivedMs: at(15), isAnswerUnsure: false, content, ...changes };
}

interface Evening extends VerdictOptions, Partial<Testimony> {
  readonly reports?: readonly ViewershipPayloadEvent[];
  readonly packages?: readonly ReceivedPackage[];
  readonly refusals?: readonly string[];
}

function judgeEvening(evening: Evening): string[] {
  // Packages that are given replace those made from `reports`, so a test that sets both has its
  // reports ignored. What remains in `seen` belongs to the testimony.
  const { reports = [report()], packages = [packageOf(reports)], refusals = [], besidePreviews, ...seen } = evening;
  // The defaults come first, so an evening that gives `sittings: []` really has none.
  const testimony: Testimony = {
    sittings: [sitting()],
    beacons: [],
    bookmarks: [],
    signInsMs: [],
    findProgramme: () => undefined,
    ...seen,
  };
  return judge(testimony, { packages, refusals }, { besidePreviews });
}

/**
 * Saved as the viewing ends, so it is late enough to be compared with the report.
 */
const bookmarkAt = (progressS: number) => [{ accountId: 'noa', assetId: 'film', progressS, savedMs: at(12) }];

describe('a film', () => {
  // Each row sits close to a limit of the judge. In the slow start the stream is counted from
  // second 5, but the report allows 6 s for its first picture, so the two still match, and the 12
  // s of the segment less those 6 s make the 6 s played. In the closed page the sign-in at second
  // 17 follows the package of second 15 within 5 s, so its event may come again.
  it.each<[string, Evening]>([
    ['was reported as it was watched', { bookmarks: bookmarkAt(12) }],
    ['was stopped before anybody could watch it', { reports: [], sittings: [sitting({ endMs: at(1) })] }],
    ['still plays', { reports: [], sittings: [sitting({ endMs: undefined })] }],
    ['never began, and nobody counted it', { sittings: [], reports: [report({ startUpTime: undefined })] }],
    [
      'began slowly',
      {
        sittings: [sitting({ startMs: at(5) })],
        reports: [
          report({
            startUpTime: 6000,
            stopIndex: 6000,
            sessionRunLog: [{ ...segment(0, 12), stopIndex: 6000, stopReason: EventType.StopPlayback }],
          }),
        ],
      },
    ],
    [
      'stands at its end',
      { sittings: [sitting({ endMs: at(300) })], reports: [report({ eventType: EventType.EndOfContent })] },
    ],
    [
      'was left by closing the tab, whose stream ends with the next start',
      { sittings: [sitting({ endMs: at(90) })], signInsMs: [at(89)] },
    ],
    [
      'came twice, as its first answer was lost',
      { packages: [packageOf([report()], { isAnswerUnsure: true }), packageOf([report()])] },
    ],
    [
      'came twice, as its page was closed before the answer',
      { packages: [packageOf([report()]), packageOf([report()], { receivedMs: at(18) })], signInsMs: [at(17)] },
    ],
    [
      'is a reel, which nobody counts',
      { sittings: [sitting({ accountId: 'guest', isCounted: false, startMs: at(-60), endMs: undefined })] },
    ],
  ])('that %s is as it should be', (_, evening) => {
    expect(judgeEvening(evening)).toEqual([]);
  });

  // Each sentence must be the only one, so the rest of the evening has to stay in agreement. With
  // the stretch from 0 to 8, for example, the start at 0 s is covered, but the stop at 12 s lies
  // beyond 8 s and the 2 s of tolerance.
  it.each<[fault: string, Evening]>([
    ['film was watched from 20:01:03 for 12 s, and nobody reported it', { reports: [] }],
    ['film (20:01:03) was reported, and nobody watched it', { sittings: [] }],
    ['film was watched from 20:00:53, and reported from 20:01:03', { sittings: [sitting({ startMs: at(-10) })] }],
    ['film was watched until 20:01:25, and reported until 20:01:15', { sittings: [sitting({ endMs: at(22) })] }],
    [
      'film was watched until 20:01:53, and reported until 20:01:15',
      {
        sittings: [sitting({ endMs: at(90), lastFetchedMs: at(50) })],
        reports: [report({ eventType: EventType.EndOfContent })],
      },
    ],
    ['film (20:01:03) is reported at 12 s, which was never fetched', { sittings: [sitting({ fetched: [[0, 8]] })] }],
    ['film (20:01:03) was left at 20 s, and is reported until 12 s', { bookmarks: bookmarkAt(20) }],
    ['The event event-1 was sent twice', { packages: [packageOf([report()]), packageOf([report()])] }],
    [
      'The event event-1 tells of dan-main, who belongs to another account',
      { reports: [report({ profileId: 'dan-main' })] },
    ],
    [
      'A package was refused: feedback: expected a list that is not empty',
      { refusals: ['feedback: expected a list that is not empty'] },
    ],
  ])('has the fault "%s"', (fault, evening) => {
    expect(judgeEvening(evening)).toEqual([fault]);
  });

  it('may play in two tabs at once, each with a report of its own', () => {
    // The second tab starts 5 s later and plays from the beginning of the film, so its evening
    // runs from 5 to 12 while its places run from 0 to 7 s.
    const later = report({
      ...{ eventId: 'event-2', eventTimestamp: at(5), duration: 7000, stopIndex: 7000 },
      sessionRunLog: [{ ...segment(0, 7), startTime: iso(5), endTime: iso(12), stopReason: EventType.StopPlayback }],
    });
    // Both sittings contain the start of the second report. The one that began at the same moment
    // has to win, or one sitting would get two reports and the other none.
    const sittings = [sitting(), sitting({ startMs: at(5) })];
    expect(judgeEvening({ sittings, reports: [report(), later] })).toEqual([]);
    // The first report must not stand in for the second sitting: that began 4.7 s after the report
    // and its start-up time, which is more than the tolerance.
    expect(judgeEvening({ sittings, reports: [report()] })).toEqual([
      'film was watched from 20:01:08 for 7 s, and nobody reported it',
    ]);
  });

  it('of another account is no viewing of this one', () => {
    // Without known profiles the account can't be checked against them, so only the missing match
    // is found.
    const packages = [packageOf([report()], { accountId: 'dan', profileIds: undefined })];
    // One mismatch gives two sentences, first for the report without a sitting and then for the
    // sitting without a report.
    expect(judgeEvening({ packages })).toEqual([
      'film (20:01:03) was reported, and nobody watched it',
      'film was watched from 20:01:03 for 12 s, and nobody reported it',
    ]);
  });
});

describe('a run log', () => {
  const stop = { stopReason: EventType.StopPlayback };
  // While paused the evening goes on and the place stays: from 4 to 8 both indexes are 4000.
  const paused = (from: number, to: number) =>
    segment(from, to, { playbackMode: Pause, startIndex: from * 1000, stopIndex: from * 1000 });
  // Plays on at 4 s of the film, 8 s into the evening, so the report that goes with it has to stop
  // at 8000.
  const resumed = segment(8, 12, { ...stop, startIndex: 4000, stopIndex: 8000 });

  // The first row is a good log with a pause. In the second the pause ends at second 5 and play
  // begins at second 8, a gap of 3 s. In the fourth the wait of 300 ms is taken off, and the 11.7
  // s that remain are written as 12 s.
  it.each<[string | undefined, Partial<ViewershipPayloadEvent>]>([
    [undefined, { stopIndex: 8000, sessionRunLog: [segment(0, 4), paused(4, 8), resumed] }],
    [
      'has a gap before its "play" at 20:01:11',
      { stopIndex: 8000, sessionRunLog: [segment(0, 4), paused(4, 5), resumed] },
    ],
    ['jumps from 4 s to 8 s without a move', { sessionRunLog: [segment(0, 4), paused(4, 8), segment(8, 12, stop)] }],
    [
      'has 0 s played in 12 s',
      { startIndex: 12_000, sessionRunLog: [segment(0, 12, { ...stop, startIndex: 12_000 })] },
    ],
    ['ends for another reason than the report', { sessionRunLog: [segment(0, 12)] }],
    ['does not end with the report', { sessionRunLog: [segment(0, 12, { ...stop, endTime: iso(6) })] }],
    ['ends at another place', { sessionRunLog: [segment(0, 12, { ...stop, stopIndex: 5000 })] }],
    ['does not begin with the report', { sessionRunLog: [segment(0, 12, { ...stop, startTime: iso(5) })] }],
  ])('%s', (fault, changes) => {
    const faults = judgeEvening({ reports: [report(changes)] });
    // One wrong value may break several rules. A log that begins at second 5 also has 12 s of film
    // in less than 7 s, so only the expected sentence is looked for.
    if (fault) expect(faults).toContain(`The run log of film (20:01:03) ${fault}`);
    else expect(faults).toEqual([]);
  });
});

describe('a channel', () => {
  // The stream of the channel counts from the epoch, so its stretches are seconds since then.
  const nowS = START_MS / 1000;
  /** The first programme ends 5 s after the start. */
  const PROGRAMMES = new Map([
    ['news', { channelId: 'channel-1', startMs: at(5) - HOUR_MS, endMs: at(5) }],
    ['film-noir', { channelId: 'channel-1', startMs: at(5), endMs: at(5) + HOUR_MS }],
  ]);
  // Reaches from 20 s before the start to the end at second 12, which covers the places of both
  // programmes.
  const watched = sitting({
    ...{ assetId: 'channel-1', channelId: 'channel-1', streamStartMs: 0 },
    ...{ lastFetchedMs: at(11), fetched: [[nowS - 20, nowS + 12]] },
  });
  const aired = { assetId: '', assetType: AssetType.Live, epgStationId: 'channel-1' };
  // The viewing begins 5 s before the end of a programme of an hour, so its places run from 3595 s
  // to 3600 s of that programme.
  const news = report({
    ...aired,
    ...{ epgEventId: 'news', eventType: EventType.EndOfContent, duration: 5000 },
    ...{ startIndex: HOUR_MS - 5000, stopIndex: HOUR_MS },
    sessionRunLog: [
      segment(0, 5, { startIndex: HOUR_MS - 5000, stopIndex: HOUR_MS, stopReason: EventType.EndOfContent }),
    ],
  });
  // Starts at the very moment in which the news end. Its start-up time is 0, as the picture was
  // already there.
  const noir = report({
    ...aired,
    ...{ eventId: 'event-2', epgEventId: 'film-noir', eventTimestamp: at(5), duration: 7000 },
    ...{ startUpTime: 0, startIndex: 0, stopIndex: 7000 },
    sessionRunLog: [segment(5, 12, { startIndex: 0, stopIndex: 7000, stopReason: EventType.StopPlayback })],
  });
  const judgeChannel = (evening: Evening) =>
    judgeEvening({ sittings: [watched], findProgramme: (id) => PROGRAMMES.get(id), ...evening });

  it('is reported by its programmes, each from its start, without a gap', () => {
    // The first report ends at second 5 and the second begins there, so the change of programme
    // leaves no gap.
    expect(judgeChannel({ reports: [news, noir] })).toEqual([]);
    // The log is moved along with the report. Otherwise it would be at fault too, and the list
    // below would have more than one sentence.
    const lateLog = noir.sessionRunLog.map((item) => ({ ...item, startIndex: 4000, startTime: iso(9) }));
    // From second 9 to 12, while the news ended at second 5: a gap of 4 s.
    const late = { ...noir, eventTimestamp: at(9), duration: 3000, startIndex: 4000, sessionRunLog: lateLog };
    expect(judgeChannel({ reports: [news, late] })).toEqual([
      'film-noir (20:01:12) comes 4 s after the report before it',
    ]);
  });

  it.each<[fault: string, Evening]>([
    [
      'film-noir (20:01:08) names no programme of the guide',
      { reports: [news, noir], findProgramme: (id) => (id === 'news' ? PROGRAMMES.get(id) : undefined) },
    ],
    [
      'film-noir (20:01:08) is reported at 900 s, which was never fetched',
      { reports: [news, { ...noir, startIndex: 900_000, stopIndex: 900_000 }] },
    ],
    ['channel-1 was watched from 20:01:03 for 12 s, and nobody reported it', { reports: [] }],
    ['channel-1 was watched from 20:01:03, and reported from 20:01:08', { reports: [noir] }],
  ])('has the fault "%s"', (fault, evening) => {
    // The report at 900 s also disagrees with its run log and has both of its places unfetched, so
    // other faults may stand beside the expected one.
    expect(judgeChannel(evening)).toContain(fault);
  });

  it('may have been watched in previews, which are not reported', () => {
    // Both would be faults without the option: a sitting with no report, and one whose first
    // report comes 5 s late.
    expect(judgeChannel({ reports: [], besidePreviews: true })).toEqual([]);
    expect(judgeChannel({ reports: [noir], besidePreviews: true })).toEqual([]);
  });
});

describe('an advertisement', () => {
  // `loaded` and `progress` are sent too, but have no stage, so the judge passes over them.
  const EVENTS = [
    'loaded',
    'impression',
    'start',
    'progress',
    'firstQuartile',
    'midpoint',
    'thirdQuartile',
    'complete',
  ];
  // Half a second apart, so even two rounds of eight events end at 7.5 s, within the sitting.
  const track = (...events: string[]): Beacon[] =>
    events.map((event, index) => ({ assetId: 'film', spotId: 'cola', event, receivedMs: at(index / 2) }));
  // At second 0 the advertisement lies within the 12 s of the report, so its events are required.
  const withSpot = { sittings: [sitting({ spots: [{ id: 'cola', placeS: 0 }] })] };
  // It has no length, so it leaves time and place as they are. It counts only as a move, which
  // allows each event once more.
  const back = segment(12, 12, { playbackMode: SkipBack, stopReason: EventType.StopPlayback });
  const movedBack = report({ sessionRunLog: [segment(0, 12), back] });

  // In the third row the advertisement stands at 20 s, which a report until 12 s has not reached,
  // so no events are needed. In the last row the midpoint comes before the first quartile, while
  // all six events are there, so only the order is at fault.
  it.each<[fault: string | undefined, Evening]>([
    [undefined, { beacons: track(...EVENTS) }],
    [undefined, { beacons: track(...EVENTS, ...EVENTS), reports: [movedBack] }],
    [undefined, { sittings: [sitting({ spots: [{ id: 'cola', placeS: 20 }] })] }],
    ['"start" of cola was tracked 2 times', { beacons: track('start', ...EVENTS) }],
    [
      'cola was watched, and not tracked: midpoint',
      { beacons: track(...EVENTS.filter((name) => name !== 'midpoint')) },
    ],
    [
      'cola was tracked out of order: impression, start, midpoint, firstQuartile, thirdQuartile, complete',
      { beacons: track('impression', 'start', 'midpoint', 'firstQuartile', 'thirdQuartile', 'complete') },
    ],
  ])('%s', (fault, evening) => {
    // The row comes after `withSpot`, so it may bring a sitting of its own.
    expect(judgeEvening({ ...withSpot, ...evening })).toEqual(fault ? [fault] : []);
  });
});
