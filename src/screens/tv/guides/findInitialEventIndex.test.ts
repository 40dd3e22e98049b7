import { afterEach, expect, it, vi } from 'vitest';
import { DAY_MS, HOUR_MS } from '../../../core/time';
import { hourOf, NOON_MS } from '../../../testing/catalogStage';
import { findInitialEventIndex } from './findInitialEventIndex';

afterEach(() => void vi.useRealTimers());

it.each([
  { what: 'what is watched', tuned: 'c', day: 0, index: 2 },
  { what: 'what airs at this time of that day', tuned: 'x', day: 0, index: 1 },
  { what: 'nothing on a day that has no programme then', tuned: 'c', day: 1, index: -1 },
])('a day opens at $what', ({ tuned, day, index }) => {
  vi.useFakeTimers({ now: NOON_MS + HOUR_MS / 2 });
  const events = ['a', 'b', 'c'].map((id, hour) => hourOf(id, {}, NOON_MS + (hour - 1) * HOUR_MS));
  const tunedEvent = hourOf(tuned, {}, tuned === 'x' ? NOON_MS - DAY_MS : NOON_MS + HOUR_MS);
  expect(findInitialEventIndex(events, tunedEvent, new Date(NOON_MS + day * DAY_MS))).toBe(index);
});
