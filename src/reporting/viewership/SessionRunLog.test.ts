/*
 * Checks that player events are cut into the right segments of a viewing. `record` replays steps
 * on a new SessionRunLog, closes it and turns its items into short strings, which a table of cases
 * compares with the expected ones. The steps carry their own times, so no timer is involved. All
 * rows of the table continue from the same opening, `played`, while the wait for a channel's first
 * picture, which the strings leave out, is tested on the log directly.
 */
import { expect, it } from 'vitest';
import type { PlayerReport } from '../../backoffice/core/RootReporter';
import type { Ad } from '../../playback/ads/Ad';
import { PlayerEvent } from '../../playback/playerEvents';
import { EventType } from '../protocol/reports';
import { SessionRunLog } from './SessionRunLog';

/**
 * Time and place are in seconds, which `record` turns into milliseconds. Order counts even within
 * one second: a position that came after its move instead of before it would give other segments.
 */
type Step = readonly [atS: number, name: PlayerEvent, placeS: number, payload?: object];

const { Buffering, Buffered, PositionChanged, ParametersChanged, Ready, Rewinding, RewindStopped } = PlayerEvent;

/** Each segment as "mode from-to until its end: why it has ended". */
function record(steps: readonly Step[], [endS, endPlaceS]: readonly [number, number]): string[] {
  const log = new SessionRunLog('film', { nowMs: 0, index: 0 });
  // A missing payload becomes an empty object, because the log reads fields such as `ad` and
  // `position` from it.
  for (const [atS, name, placeS, payload = {}] of steps) {
    log.handle({ name, payload } as PlayerReport, { nowMs: atS * 1000, index: placeS * 1000 });
  }
  log.close(EventType.StopPlayback, { nowMs: endS * 1000, index: endPlaceS * 1000 });
  return log.items.map(({ assetPlayed, playbackMode, startIndex, stopIndex, endTime, stopReason }) => {
    // The log gives an advertisement the mode play, so without this it would look like the film.
    // Its indexes are the place where the film waits, hence 'ad 2-2' for one that lasts 4 seconds.
    const mode = assetPlayed === 'ad' ? 'ad' : playbackMode;
    return `${mode} ${startIndex / 1000}-${stopIndex / 1000} until ${Date.parse(endTime) / 1000}: ${stopReason}`;
  });
}

/**
 * Leaves one play segment from 0 to 2, last heard of at 3 s. The steps of a row must therefore
 * start at 3 s or later.
 */
const played: readonly Step[] = [
  [0, Buffering, 0],
  [1, Ready, 0],
  [2, PositionChanged, 1],
  [3, PositionChanged, 2],
];

it('counts the wait for the first picture of a channel, which has no place until then', () => {
  const log = new SessionRunLog('channel', { nowMs: 0, index: 0 });
  // So distant an index counts as a move, so no standstill is looked for, and only the start of
  // the wait, 5000, is kept.
  log.handle({ name: Buffering } as PlayerReport, { nowMs: 5000, index: -1e12 });
  log.handle({ name: Ready } as PlayerReport, { nowMs: 6000, index: 0 });
  expect(log.items).toMatchObject([{ bufferingTime: 1 }]);

  // It stays the only one.
  log.close(EventType.StopPlayback, { nowMs: 9000, index: 0 });
  // Nothing was heard for 3 s after the first picture, which is over the 2 s allowed, so `close`
  // dates a standstill back to 6000. As nothing has played yet, it adds to the wait, 1 + 3 = 4,
  // instead of making a freeze segment.
  expect(log.items).toMatchObject([{ bufferingTime: 4 }]);
});

// As the players report them: the position of a move comes before the move.
it.each<[string, readonly Step[], readonly [number, number], string[]]>([
  [
    'a move by the remote control, which pauses first',
    [
      [4, ParametersChanged, 2, { playRate: 0 }],
      [5, ParametersChanged, 2, { playRate: 1 }],
      [5, PositionChanged, 12],
      [5, ParametersChanged, 12, { position: 12 }],
      [5, Buffering, 12],
      [5.2, Buffered, 12],
      [6, PositionChanged, 13],
    ],
    [7, 14],
    [
      'play 0-2 until 4: pause',
      'pause 2-2 until 5: play',
      'play 2-2 until 5: skip_fwd',
      'skip_fwd 2-12 until 5: play',
      'play 12-14 until 7: 001',
    ],
  ],
  [
    'a move back whose picture has to be waited for',
    [
      [4, PositionChanged, 13],
      [4, ParametersChanged, 13, { position: 13 }],
      [5, PositionChanged, 14],
      [5, Buffering, 4],
      [5, PositionChanged, 4],
      [5, ParametersChanged, 4, { position: 4 }],
      [7, Buffered, 4],
    ],
    [8, 5],
    [
      'play 0-2 until 4: skip_fwd',
      'skip_fwd 2-13 until 4: play',
      'play 13-14 until 5: skip_back',
      'skip_back 14-4 until 5: play',
      'play 4-5 until 8: 001',
    ],
  ],
  [
    'a short move forwards, which is none backwards',
    [
      [3, PositionChanged, 5],
      [3, ParametersChanged, 5, { position: 5 }],
    ],
    [4, 6],
    ['play 0-2 until 3: skip_fwd', 'skip_fwd 2-5 until 3: play', 'play 5-6 until 4: 001'],
  ],
  [
    'a move to the beginning',
    [
      [3, PositionChanged, 0],
      [3, ParametersChanged, 0, { position: 0 }],
    ],
    [4, 1],
    ['play 0-2 until 3: skip_back', 'skip_back 2-0 until 3: play', 'play 0-1 until 4: 001'],
  ],
  [
    'a line that fails twice, the second time to the end',
    [
      [4, Buffering, 2],
      [9, Buffered, 2],
      [10, PositionChanged, 3],
      [11, Buffering, 3],
    ],
    [15, 3],
    ['play 0-2 until 4: freeze', 'freeze 2-2 until 9: play', 'play 2-3 until 11: freeze', 'freeze 3-3 until 15: 001'],
  ],
  [
    'a move out of a picture that stands still',
    [
      [4, Buffering, 2],
      [9, PositionChanged, 20],
      [9, ParametersChanged, 20, { position: 20 }],
      [10, Buffered, 20],
    ],
    [12, 22],
    [
      'play 0-2 until 4: freeze',
      'freeze 2-2 until 9: skip_fwd',
      'skip_fwd 2-20 until 9: play',
      'play 20-22 until 12: 001',
    ],
  ],
  [
    'a rewind from a pause',
    [
      [3, ParametersChanged, 2, { playRate: 0 }],
      [4, Rewinding, 2, { delta: -10 }],
      [5, PositionChanged, 0.5],
      [6, RewindStopped, 0.2],
    ],
    [7, 0.2],
    [
      'play 0-2 until 3: pause',
      'pause 2-2 until 4: rewind',
      'rewind 2-0.2 until 6: pause',
      'pause 0.2-0.2 until 7: 001',
    ],
  ],
  [
    'an advertisement, in which a pause is none of the film',
    [
      [4, PositionChanged, 2, { ad: { id: 'spot', sequence: '1' } as Ad }],
      [5, ParametersChanged, 2, { playRate: 0 }],
      [6, ParametersChanged, 2, { playRate: 1 }],
      [8, PositionChanged, 2],
    ],
    [9, 3],
    ['play 0-2 until 4: asset_change', 'ad 2-2 until 8: asset_change', 'play 2-3 until 9: 001'],
  ],
  [
    'a move that an advertisement stops on its way',
    [
      [4, PositionChanged, 20, { ad: { id: 'spot', sequence: '1' } as Ad }],
      [4, ParametersChanged, 20, { position: 45 }],
      [8, PositionChanged, 20],
    ],
    [9, 21],
    [
      'play 0-2 until 4: skip_fwd',
      'skip_fwd 2-20 until 4: play',
      'play 20-20 until 4: asset_change',
      'ad 20-20 until 8: asset_change',
      'play 20-21 until 9: 001',
    ],
  ],
  [
    'a move as soon as an advertisement is over',
    [
      [4, PositionChanged, 2, { ad: { id: 'spot', sequence: '1' } as Ad }],
      [8, PositionChanged, 12],
      [8, ParametersChanged, 12, { position: 12 }],
    ],
    [9, 13],
    [
      'play 0-2 until 4: asset_change',
      'ad 2-2 until 8: asset_change',
      'play 2-2 until 8: skip_fwd',
      'skip_fwd 2-12 until 8: play',
      'play 12-13 until 9: 001',
    ],
  ],
  [
    'a picture that stood still for most of the time for which the page hung',
    [[13, PositionChanged, 5]],
    [14, 6],
    ['play 0-5 until 6: freeze', 'freeze 5-5 until 13: play', 'play 5-6 until 14: 001'],
  ],
  [
    'what played on while the page hung, and when its picture stopped',
    [
      [13, PositionChanged, 12],
      [23, Buffering, 12],
      [24, Buffered, 12],
    ],
    [25, 13],
    ['play 0-12 until 13: freeze', 'freeze 12-12 until 24: play', 'play 12-13 until 25: 001'],
  ],
])('logs %s', (_, steps, end, segments) => {
  // Where the page hung, the log works out the standstill itself. From place 2 at 3 s to place 5
  // at 13 s, 10 s passed but only 3 were played, so the picture stood for 7 s, and the freeze runs
  // from 6 to 13. A position that is too far off, such as 12 straight after 2, changes no segment
  // by itself: the ParametersChanged that follows makes the skip, which begins and ends at the
  // same instant.
  expect(record([...played, ...steps], end)).toEqual(segments);
});
