/*
 * Holds made-up reports against one fixed evening and compares the faults that come out, word for
 * word. On that evening a film was watched from second 0 to 20 and a channel from 30 to 60. Each
 * case varies what the client told, while what was seen stays the same.
 */
import { expect, it } from 'vitest';
import type { KvoEvent } from '../../src/reporting/kvo/kvoProtocol';
import { judgePlayouts } from './judgePlayouts';
import type { Testimony } from './sittings';

const START_MS = Date.parse('2031-03-04T20:01:00Z');
/**
 * Seconds after the start, in milliseconds: `at(30)` is 20:01:30 in UTC, the time that the
 * verdicts print.
 */
const at = (second: number) => START_MS + second * 1000;

type Told = readonly [event: string, tmsID: string, second: number, playbackDur?: number];

function judgeTold(...told: readonly Told[]): string[] {
  const kvo = told.map(([event, tmsID, second, playbackDur]) => {
    // All events come from one device, so they form a single sequence of starts and ends.
    const common = { deviceID: 'tv', datetime: new Date(at(second)).toISOString() };
    return { common, event, tmsID, playbackDur } as KvoEvent;
  });
  const common = { accountId: 'noa', isCounted: true, lastFetchedMs: at(20), fetched: [], spots: [] };
  const seen: Testimony = {
    sittings: [
      { ...common, assetId: 'film', startMs: at(0), endMs: at(20) },
      { ...common, assetId: 'one', startMs: at(30), endMs: at(60) },
    ],
    beacons: [],
    bookmarks: [],
    signInsMs: [],
    // Everything but the film counts as a programme of channel `one`, which is how `news` and
    // `show` match the second sitting.
    findProgramme: (id) => (id === 'film' ? undefined : { channelId: 'one', startMs: 0, endMs: 0 }),
  };
  return judgePlayouts(seen, { kvo, refusals: [] });
}

/**
 * Starts and ends lie within the tolerance of 2 s, and 15 s of playback fit into the 19 that
 * passed.
 */
const FILM: readonly Told[] = [
  ['PSA', 'film', 1],
  ['PS', 'film', 20, 15],
];
/**
 * Two programmes in one sitting. Both events at second 40 rely on the sort keeping the order
 * given, with the end before the next start.
 */
const CHANNEL: readonly Told[] = [
  ['PSA', 'news', 31],
  ['PS', 'news', 40, 9],
  ['PSA', 'show', 40],
  ['PS', 'show', 59, 19],
];

it.each<[what: string, told: readonly Told[], verdict: readonly string[]]>([
  ['says what was done', [...FILM, ...CHANNEL], []],
  ['was sent again after a lost answer', [...FILM, ...FILM, ...CHANNEL], []],
  ['tells of what was left before its first picture', [...FILM, ['PS', 'news', 25, 0], ...CHANNEL], []],
  ['ends what had not begun', [...FILM, ['PS', 'news', 25, 3], ...CHANNEL], ['news has ended, and had not begun']],
  ['has lost the end with its page', [...FILM, ['PSA', 'news', 31]], []],
  ['is missing', FILM, ['one was watched from 20:01:30, and nobody reported it']],
  [
    'tells of more',
    [...FILM, ...CHANNEL, ['PSA', 'film', 70]],
    ['film was reported from 20:02:10, and nobody watched it'],
  ],
  [
    'ends too early',
    [['PSA', 'film', 1], ['PS', 'film', 9, 8], ...CHANNEL],
    ['film was watched until 20:01:20, and reported until another time'],
  ],
  [
    'counts a pause',
    [['PSA', 'film', 1], ['PS', 'film', 20, 25], ...CHANNEL],
    ['film was reported for 25 s, longer than it took'],
  ],
])('judges a report that %s', (_, told, verdict) => {
  // The whole list is compared, so an extra fault fails a case as much as a missing one.
  expect(judgeTold(...told)).toEqual(verdict);
});
