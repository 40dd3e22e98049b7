/*
 * Drives the rewinder on a fake clock against a small simulated stream and compares the positions
 * it seeks to. `setUp` closes the loop that the controller closes in the app: the rewinder
 * announces a position, the simulated one follows, and the next step is read from there. The seeks
 * are event positions while the stream counts with an offset, so cases with an offset also check
 * the conversion. The cases cover the steps, the pace, the limits, changes from outside, and
 * presses during a stop.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import { delay } from '../../core/timers';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import type { PlayerEvents } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { PlaybackRewinderEvent, RewindDirection } from './rewinderTypes';
import { SetBasedPlaybackRewinder } from './SetBasedPlaybackRewinder';

const { FastForward, FastBackwards } = RewindDirection;
/**
 * The async variant lets promises settle between timers, without which a delayed seek would not
 * finish before the next tick.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A stream from 0 to 3000, whose controller follows the rewinder's position. */
function setUp({ position = 100, playRate = 0, offset = 0, adAt = Infinity, seekMs = 10, fails = false } = {}) {
  // The steps that successive presses go through. The default `adAt` of Infinity lies beyond any
  // target, so no ad is met unless a case sets one.
  bindFakeMiddleware({ configuration: { playbackRewindSkips: [10, 30, 60, 300] } });
  const controller = new EventEmitter<PlayerEvents>();
  const seeks: number[] = [];
  const stopped = vi.fn();
  const rewinder = new SetBasedPlaybackRewinder(
    {
      getPosition: () => position,
      getPlaybackParameters: () => ({ beginPosition: 0, endPosition: 3000, position, playRate }),
    },
    async (change) => {
      // Recorded before the delay and the failure, so slow and failing seeks count as well.
      seeks.push(change.position);
      await delay(seekMs);
      if (fails) throw new Error('No seek');
    },
    controller,
    { removeOffset: (streamPosition) => streamPosition - offset },
    (target) => (position < adAt && adAt <= target ? adAt : undefined),
  );
  rewinder.on(PlaybackRewinderEvent.PositionChanged, (step) => {
    // The rewinder announces event positions, and the simulated stream needs the offset added
    // back: 795 with an offset of 1800 is 2595.
    position = step.position + offset;
  });
  rewinder.on(PlaybackRewinderEvent.Stopped, stopped);
  return { rewinder, controller, seeks, stopped };
}

it('goes by the length of a skip where the operator names no steps', async () => {
  const { rewinder, seeks } = setUp();
  // Replaces the settings after the rewinder was built, so they have to be read at the start of a
  // rewind: 100 + 15 = 115.
  bindFakeMiddleware({ configuration: { playbackRewindSkips: [], playbackSkip: 15 } });
  await rewinder.start(FastForward);
  expect(seeks).toEqual([115]);
});

it('takes the next step with each press, and the first after a turn', async () => {
  const { rewinder } = setUp();
  const deltas: number[] = [];
  rewinder.on(PlaybackRewinderEvent.Rewinding, ({ delta }) => deltas.push(delta));
  for (let press = 0; press < 6; press++) await rewinder.start(FastForward);
  await rewinder.start(FastBackwards);
  // After the fourth step the fifth press begins again at 10. The turn gives -10 and not -60, as
  // it resets the steps.
  expect(deltas).toEqual([10, 30, 60, 300, 10, 30, -10]);
  expect(rewinder.getRewindDirection()).toBe(FastBackwards);
});

it.each([
  { when: 'paused', facts: {}, seeks: [110, 120, 130, 140] },
  { when: 'the stream plays on', facts: { playRate: 1 }, seeks: [110, 120, 131, 142] },
  { when: 'seeks are slow', facts: { seekMs: 2500 }, seeks: [110, 140] },
  { when: 'seeks fail', facts: { fails: true }, seeks: [110, 120, 130, 140] },
])('seeks at once and then each second when $when', async ({ facts, seeks: expected }) => {
  const { rewinder, seeks } = setUp(facts);
  // The clock stands still during this await, so `start` must settle without waiting for its seek.
  await rewinder.start(FastForward);
  await pass(3000);
  // With slow seeks, the ticks at one and two seconds send nothing while the first seek is
  // pending, yet they count: 110 + 3 × 10 = 140. While the stream plays, the later steps come to
  // 11. A failed seek doesn't end the rewind.
  expect(seeks).toEqual(expected);
});

it('counts its first jump once when it sets out from 0', async () => {
  const { rewinder, seeks } = setUp({ position: 0 });
  await rewinder.start(FastForward);
  await rewinder.start(FastForward);
  await pass(1000);
  // The second press only changes the step, so the next tick goes to 10 + 30 = 40. A position of 0
  // must not be taken for a missing one.
  expect(seeks).toEqual([10, 40]);
});

it.each([
  { at: 'the end', facts: { position: 2985, seekMs: 1500 }, direction: FastForward, seeks: [2995, 3000] },
  { at: 'the beginning', facts: { position: 15 }, direction: FastBackwards, seeks: [5, 0] },
  { at: 'an ad', facts: { adAt: 115 }, direction: FastForward, seeks: [110, 115] },
  {
    at: 'an ad of the next programme',
    facts: { position: 2585, offset: 1800, adAt: 2600 },
    direction: FastForward,
    seeks: [795, 800],
  },
  {
    at: 'the beginning of the programme before',
    facts: { position: 25, offset: 20 },
    direction: FastBackwards,
    seeks: [-5, -15, -20],
  },
])('ends exactly at $at', async ({ facts, direction, seeks: expected }) => {
  const { rewinder, seeks, stopped } = setUp(facts);
  await rewinder.start(direction);
  await pass(5000);
  // The last step is cut to the limit, 3000 instead of 3005. With an offset of 1800 the stream's
  // 2585 is 785, so the jump goes to 795 and then to the ad at 2600 - 1800 = 800. With an offset
  // of 20 the stream's beginning is -20, so negative targets are valid.
  expect(seeks).toEqual(expected);
  expect(stopped).toHaveBeenCalledOnce();
  // No timer may outlive the rewind, or it would go on seeking.
  expect(vi.getTimerCount()).toBe(0);
});

it('stays at the ad when play is pressed during the last seek', async () => {
  const { rewinder, seeks, stopped } = setUp({ adAt: 105 });
  await rewinder.start(FastForward);
  rewinder.updateParameters({ playRate: 1 });
  await pass(100);
  // The ad cuts the first jump from 110 to 105, and the closing seek repeats that place. Two
  // reasons to end, the ad and the press, still give one `Stopped`.
  expect(seeks).toEqual([105, 105]);
  expect(stopped).toHaveBeenCalledOnce();
});

it.each([
  { change: { position: 500 }, seeks: [110], goesOn: false },
  { change: { position: 0 }, seeks: [110], goesOn: false },
  { change: { playRate: 1 }, seeks: [110, 110], goesOn: false },
  { change: { skip: 30 }, seeks: [110, 150], goesOn: true },
])('answers the outside change $change', async ({ change, seeks: expected, goesOn }) => {
  const { rewinder, seeks } = setUp();
  await rewinder.start(FastForward);
  rewinder.updateParameters(change);
  await pass(1000);
  // A position from outside ends the rewind without another seek, even if it is 0. Play ends it
  // with a closing seek to 110. A skip shifts it and lets it run: 110 + 30 + 10 = 150.
  expect([seeks, rewinder.isRewinding()]).toEqual([expected, goesOn]);
});

it.each([
  { playback: 'goes on', seeks: [110, 110, 120] },
  { playback: 'ends', seeks: [110, 110] },
])('holds a press back until the stop is done, when the playback $playback', async ({ playback, seeks: expected }) => {
  const { rewinder, controller, seeks, stopped } = setUp();
  // A stop with nothing running must neither seek nor report, which the single expected `Stopped`
  // confirms.
  await rewinder.stop();
  await rewinder.start(FastForward);
  void rewinder.stop();
  // Joins the stop under way: there is one closing seek to 110, not two.
  void rewinder.stop();
  await rewinder.start(FastForward);
  // Arrives while the press is still held back, and so discards it; otherwise the press jumps from
  // 110 to 120 once the closing seek is done.
  if (playback === 'ends') controller.notify(PlayerEvent.EndOfNPLTVContent);
  await pass(100);
  expect(seeks).toEqual(expected);
  expect(stopped).toHaveBeenCalledOnce();
});
