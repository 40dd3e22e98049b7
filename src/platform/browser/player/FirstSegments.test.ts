/*
 * Drives FirstSegments with a made-up live source on fake time, where the edge in seconds is
 * simply the clock. The helper starts following at once and notes which segments were downloaded,
 * aborted and given to the library.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import type { LiveSource, Segment } from './FirstSegments';
import { FirstSegments } from './FirstSegments';

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** A live stream of one track whose edge is the clock, which starts at 0. Segments are known by their numbers. */
function follow({ segmentS = 2, downloadMs = 100, roomFromMs = 0 } = {}) {
  const downloaded: number[] = [];
  const aborted: number[] = [];
  const given: number[] = [];
  // Segment n lasts from n to n + 1 times segmentS: with 2 seconds, number 1 covers 2 to 4.
  const segmentAt = (number: number): Segment => ({
    getUris: () => [String(number)],
    getStartByte: () => 0,
    getEndByte: () => null,
    getStartTime: () => number * segmentS,
    getEndTime: () => (number + 1) * segmentS,
    setSegmentData: () => void given.push(number),
  });
  const source: LiveSource = {
    bandwidth: 1,
    getEdgeS: () => Date.now() / SECOND_MS,
    findSegments: (timeS) => [segmentAt(Math.floor(timeS / segmentS))],
    download(segment) {
      const number = Number(segment.getUris()[0]);
      downloaded.push(number);
      return {
        promise: delay(downloadMs).then(() => ({ data: new ArrayBuffer(1) })),
        abort: () => aborted.push(number),
      };
    },
  };
  const segments = new FirstSegments(source, () => Date.now() >= roomFromMs);
  segments.follow();
  return { segments, downloaded, aborted, given };
}

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

// Each row has the line, the moment of the hand-over, the start time expected and the segments
// given. In the first, segment 0 ends at 2 s and is renewed at 2 + 3 - 2 = 3 s, which brings
// segment 1. That one is renewed at 5 s, but at 5050 ms segment 2 is still on its way, so the
// start is at 3 with segment 1. In the last, segment 0 arrives at 6 s, and at 7 s the edge is 5 s
// past its end, more than the 3 allowed.
it.each([
  ['the newest that has arrived', {}, 5050, 3, [1]],
  ['a long segment for as long as the edge lies in it', { segmentS: 10 }, 9000, 0, [0]],
  ['nothing before the first has arrived', {}, 50, undefined, []],
  ['nothing while the line has no room', { roomFromMs: 900 }, 800, undefined, []],
  ['what it has fetched once the line had room', { roomFromMs: 900 }, 1200, 1, [0]],
  ['nothing that a slow line has let grow old', { downloadMs: 6000 }, 7000, undefined, []],
])('hands over %s', async (_, line, afterMs, expectedS, expectedSegments) => {
  const { segments, given } = follow(line);
  await pass(afterMs);
  expect([segments.handOver(), given]).toEqual([expectedS, expectedSegments]);
});

it('fetches no segment twice, and gives up after a while', async () => {
  const { segments, downloaded } = follow({ segmentS: 6 });
  await pass(MINUTE_MS);
  // Downloads begin at 0, 7 and 13 s. The next step, at 19 s, lies beyond the 15 s of following,
  // so it stops, drops what was held and leaves no timer.
  expect([downloaded, segments.handOver(), vi.getTimerCount()]).toEqual([[0, 1, 2], undefined, 0]);
});

it('aborts its download when it is stopped, and starts no other', async () => {
  const { segments, downloaded, aborted } = follow();
  segments.stop();
  await pass(MINUTE_MS);
  expect([downloaded, aborted]).toEqual([[0], [0]]);
});
