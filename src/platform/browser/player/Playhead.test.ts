/*
 * Checks how a Playhead turns the library's times into positions and back, using plain objects for
 * the player and the video. The date that noteServerDate leaves behind outlasts a test, so the
 * order of the tests matters.
 */
import type shaka from 'shaka-player';
import { expect, it } from 'vitest';
import { noteServerDate } from '../../../core/serverClock';
import { NO_BOUNDARIES } from '../../playbackWindow';
import { Playhead } from './Playhead';

interface Subject {
  readonly contentType?: string;
  readonly isLive?: boolean;
  readonly start?: number;
  readonly lengthS?: number;
  readonly currentTime: number;
  /** Of the picture that is seen, by the stream. */
  dateMs?: number;
}

function setUp(subject: Subject) {
  const { contentType, isLive = false, start = 0, lengthS = 60, currentTime } = subject;
  const video = { currentTime } as HTMLVideoElement;
  const player = {
    isLive: () => isLive,
    seekRange: () => ({ start, end: start + lengthS }),
    // Asked anew at each call, so a test can change dateMs after the set-up.
    getPlayheadTimeAsDate: () => (subject.dateMs === undefined ? null : new Date(subject.dateMs)),
  } as shaka.Player;
  return { video, playhead: new Playhead(player, video, contentType, () => NO_BOUNDARIES) };
}

it('goes where it was sent, although the library jumps a gap before it has heard of that', () => {
  const { video, playhead } = setUp({ currentTime: 21 });
  const jumpGap = (to: number) => {
    video.currentTime = to;
    playhead.onGapJumped();
  };
  playhead.moveTo(6);
  jumpGap(20);
  // The library went to 20 from the old place at 21, so the 6 that was asked for is put back. Once
  // the seek has been heard of, a jump to 8 stands.
  expect(video.currentTime).toBe(6);
  playhead.onSeeking();
  jumpGap(8);
  expect(video.currentTime, 'a gap that is really there').toBe(8);
});

it.each([
  ['cut out of its channel’s timeline', 1_900_000_000, [0, 60, 20]],
  ['whose first minute can’t be had any more', 60, [60, 120, 80]],
])('counts a programme that is on from its beginning: one %s', (_, start, [beginPosition, endPosition, position]) => {
  const { video, playhead } = setUp({ contentType: 'TSTV', isLive: true, start, currentTime: start + 20 });
  expect(playhead.read()).toEqual({ beginPosition, endPosition, position });
  // moveTo counts as read does: 0 + 30 leads to 1,900,000,030 in the first case, and 60 + 30 to 90
  // in the second.
  playhead.moveTo((beginPosition ?? 0) + 30);
  expect(video.currentTime).toBe(start + 30);
});

it('goes by the date of a live stream, unless that is wrong by what the servers say', () => {
  const readDelayS = (edgeBehindS: number) => {
    // The picture is at 50 of 60 seconds, thus 10 behind the edge, and its date is older by
    // edgeBehindS on top.
    const { playhead } = setUp({ isLive: true, currentTime: 50, dateMs: Date.now() - (edgeBehindS + 10) * 1000 });
    return Math.round(Date.now() / 1000 - playhead.read().position);
  };
  // This needs a clock that no server has confirmed yet, so no earlier test may note a date.
  expect(readDelayS(3600), 'while the device may be wrong itself').toBe(3610);
  noteServerDate(new Date().toUTCString());
  // An hour off in either direction is taken for a wrong date, leaving the 10 seconds to the edge.
  // With 40 the date is believed: 40 + 10 = 50.
  expect([3600, 40, -3600].map(readDelayS)).toEqual([10, 50, 10]);
});

it('keeps its place in a live stream while the edge isn’t known yet, and when an advertisement brings a date of its own', () => {
  noteServerDate(new Date().toUTCString());
  const dateMs = Date.now();
  const unknown = setUp({ isLive: true, lengthS: 0, currentTime: 7200, dateMs });
  expect(unknown.playhead.read().position).toBe(dateMs / 1000);

  const stream = { isLive: true, currentTime: 50, dateMs };
  const { playhead } = setUp(stream);
  // Read once while the date is right. The later date of 2019 must not move the position, as
  // currentTime has stayed the same.
  playhead.read();
  stream.dateMs = Date.UTC(2019, 0);
  expect(playhead.read().position).toBe(dateMs / 1000);
});
