/*
 * Drives `FakePlayer` with simulated content under a fake clock, and reads the outcome from the
 * events it emits. `play` subscribes before it sends the first record, so the events of the start
 * are counted too.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { NativePlaybackEvent, NativePlayerParameters } from '../nativePlayer';
import { PlayerType } from '../nativePlayer';
import { FakePlayer } from './FakePlayer';
import type { SimulatedContent } from './SimulatedStream';

const NOW_S = 2_000_000_000;
/**
 * The async variant also lets promise callbacks run between timers.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

async function play(content: SimulatedContent, position?: number) {
  const native = new FakePlayer();
  const events: NativePlaybackEvent[] = [];
  native.contentOf = () => content;
  native.onPlaybackEvent((event) => events.push(event));
  const send = (record: Partial<NativePlayerParameters>) =>
    native.setParameters(1, { playerType: PlayerType.MAIN, ...record });
  await send({ url: 'a', position });
  await pass(0);
  return {
    native,
    send,
    count: (type: string) => events.filter(({ eventType }) => eventType === type).length,
    // The latest position reported, or undefined before the first.
    positions: () => events.flatMap(({ positionChanged }) => positionChanged ?? []).pop(),
  };
}

beforeEach(() => void vi.useFakeTimers({ now: NOW_S * 1000 }));
afterEach(() => void vi.useRealTimers());

it('plays a film from its bookmark to its end, says so once, and leaves no timer', async () => {
  const { send, count, positions } = await play({ durationS: 60 }, 55);
  // From 55 these nine seconds would lead to 64, but the film ends at 60 and the position must
  // stay there.
  await pass(9);
  expect([positions()?.position, count('ready'), count('endOfContent')]).toEqual([60, 1, 1]);
  await send({ stop: true });
  expect([count('stopped'), vi.getTimerCount()]).toEqual([1, 0]);
});

it('moves the window of a paused channel, and keeps a skip within the boundaries', async () => {
  const { native, send, positions } = await play({ liveWindowS: 600 });
  await send({ playRate: 0 });
  await pass(10);
  // The window began 600 seconds back. Ten seconds later both its edges have moved by 10, to -590
  // and +10, while the paused position hasn't.
  expect(positions()).toEqual({ beginPosition: NOW_S - 590, position: NOW_S, endPosition: NOW_S + 10 });
  await native.setPlaybackBoundaries(PlayerType.MAIN, NOW_S - 20, 0);
  await send({ skip: -100 });
  await pass(0);
  // A skip of -100 would land at `NOW_S` - 100, so the boundary at -20 holds it. The 0 given as
  // the other boundary leaves the end at the live edge.
  expect(positions()).toEqual({ beginPosition: NOW_S - 20, position: NOW_S - 20, endPosition: NOW_S + 10 });
});
