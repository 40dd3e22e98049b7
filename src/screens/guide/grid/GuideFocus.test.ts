import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { GuideFocus } from './GuideFocus';
import { epgItemHeight, pointsPerHour } from './gridDimensions';

const NOW = new Date(2024, 4, 7, 20, 20).getTime();
const at = (hours: number) => new Date(2024, 4, 7).getTime() + hours * HOUR_MS;

/** Each row's programmes have one length, and begin at midnight. */
function createFocus(lengthsInHours: readonly number[]): GuideFocus {
  const findSlot = (row: number, timeMs: number) => {
    const lengthMs = (lengthsInHours[row] ?? 1) * HOUR_MS;
    const startMs = timeMs - ((timeMs - at(0)) % lengthMs);
    return { startMs, endMs: startMs + lengthMs };
  };
  const focus = new GuideFocus({ channels: lengthsInHours, findSlot });
  focus.setBounds({ firstMs: at(0), lastMs: at(48) });
  focus.setSize({ width: 2.5 * pointsPerHour, height: 6 * epgItemHeight });
  return focus;
}

/** The focused programme's start, and the time at which what is in sight begins. */
const read = (focus: GuideFocus) => [((focus.slot?.startMs ?? 0) - at(0)) / HOUR_MS, (focus.startMs - at(0)) / HOUR_MS];

function press(focus: GuideFocus, ...directions: Direction[]): void {
  for (const direction of directions) focus.move(direction);
}

const { Left, Right, Up, Down } = Direction;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => {
  vi.useRealTimers();
});

test('it begins with what is on, and goes along the row with half an hour in sight behind the focus', () => {
  const focus = createFocus([1]);
  const places = [read(focus)];
  for (const key of [Right, Right, Left, Left, Left]) {
    press(focus, key);
    places.push(read(focus));
  }
  expect(places).toEqual([
    [20, 20],
    [21, 20],
    [22, 21],
    [21, 21],
    [20, 20],
    [19, 19],
  ]);
});

test('just after the half hour, the one before is in sight too', () => {
  vi.setSystemTime(at(20) + 3 * MINUTE_MS);
  expect(read(createFocus([1]))).toEqual([20, 19.5]);
});

test('a long programme is walked by pages before the next one has the focus', () => {
  const focus = createFocus([10]);
  const places = [];
  for (let step = 0; step < 3; step++) {
    press(focus, Right);
    places.push(read(focus));
  }
  expect(places).toEqual([
    [20, 22],
    [20, 24],
    [20, 26],
  ]);
});

test('up and down keep the time that the viewer looks at', () => {
  const focus = createFocus([0.5, 3, 0.5]);
  const starts = [Right, Down, Down, Up, Up].map((key) => {
    press(focus, key);
    return read(focus)[0];
  });
  expect(starts).toEqual([20.5, 18, 20.5, 18, 20.5]);
});

test('one row more stays in sight on each side, and the ends of the guide hold the focus', () => {
  const focus = createFocus(Array.from({ length: 20 }, () => 1));
  expect(focus.move(Up)).toBe(false);
  const topRows = [];
  for (let row = 1; row < 20; row++) {
    press(focus, Down);
    topRows.push(focus.top / epgItemHeight);
  }
  expect(topRows).toEqual([0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 14]);
  expect(focus.move(Down)).toBe(false);
  focus.focusTime(at(47.5));
  expect([focus.move(Right), focus.endMs]).toEqual([false, at(48)]);
});

test('a time outside the guide moves nothing', () => {
  const focus = createFocus([1]);
  expect([focus.focusTime(at(-0.1)), focus.focusTime(at(48)), read(focus)]).toEqual([false, false, [20, 20]]);
  expect([focus.focusTime(at(30) + 10 * MINUTE_MS), read(focus)]).toEqual([true, [30, 30]]);
});
