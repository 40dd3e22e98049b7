import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { StartGate } from './StartGate';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['just after the picture', (video: EventTarget) => video.dispatchEvent(new Event('loadeddata')), 150],
  ['when no picture follows the header', (video: EventTarget) => video.dispatchEvent(new Event('loadedmetadata')), 500],
  ['when nothing comes without them', () => {}, 1000],
  ['at once when the stream ends', (_: EventTarget, gate: StartGate) => gate.open(), 100],
])('lets requests through %s, and keeps nothing', async (_, act, expectedMs) => {
  const video = new EventTarget();
  const gate = new StartGate(video);
  gate.closeUntilPicture();
  const openedMs = gate.opening?.then(() => Date.now());
  await vi.advanceTimersByTimeAsync(100);
  act(video, gate);
  await vi.advanceTimersByTimeAsync(1000);
  video.dispatchEvent(new Event('loadeddata'));
  expect([await openedMs, gate.opening, vi.getTimerCount()]).toEqual([expectedMs, undefined, 0]);
});
