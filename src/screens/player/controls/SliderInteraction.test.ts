import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { getStepMultiplier, SliderInteraction } from './SliderInteraction';

const flags = vi.hoisted((): { isTV?: boolean } => ({}));
vi.mock('../../../platform/flags', async (original) => Object.assign(flags, await original<object>()));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A slider from 0 to 100 that stands at 50 and can be moved from 20 to 90. It writes down what it is told. */
function setUp(changes: { readonly interactive?: boolean; readonly max?: number } = {}) {
  const log: unknown[] = [];
  const props = {
    value: 50,
    min: 0,
    max: 100,
    selectableMin: 20,
    selectableMax: 90,
    step: 5,
    interactive: true,
    onValueChange: (value: number) => log.push(value),
    onDragBegin: () => log.push('begin'),
    onDragEnd: () => log.push('end'),
    onDragCanceled: ({ focused }: { focused: boolean }) => log.push(focused ? 'back' : 'left'),
    ...changes,
  };
  return { log, props, slider: new SliderInteraction(() => props, vi.fn()) };
}

it.each([
  { heldMs: 0, steps: 1 },
  { heldMs: 1000, steps: 1 },
  { heldMs: 2000, steps: 4.5 },
  { heldMs: 3000, steps: 8 },
  { heldMs: 9000, steps: 8 },
])('a key that has been held for $heldMs ms moves $steps steps', ({ heldMs, steps }) => {
  expect(getStepMultiplier(heldMs)).toBe(steps);
});

it.each([
  { device: 'desktop', isTV: false, end: ['end'] },
  { device: 'television', isTV: true, end: [] },
])('on a $device, begins with the first arrow, adds up, and at rest tells $end', ({ isTV, end }) => {
  flags.isTV = isTV;
  const { log, slider } = setUp();
  slider.step(1, false);
  vi.advanceTimersByTime(400);
  slider.step(1, false);
  expect(slider.knobValue).toBe(60);
  vi.advanceTimersByTime(1000);
  expect(log).toEqual(['begin', 55, 60, ...end]);
  expect(slider.isActive).toBe(isTV);
});

it('starts at one step again when the direction changes', () => {
  const { log, slider } = setUp();
  slider.step(1, false);
  for (let repeat = 0; repeat < 30; repeat++) {
    vi.advanceTimersByTime(100);
    slider.step(1, true);
  }
  slider.step(-1, true);
  expect(log.slice(-2)).toEqual([90, 85]);
});

it.each([
  { when: 'OK', act: (slider: SliderInteraction) => slider.confirm(), end: 'end' },
  { when: 'Back', act: (slider: SliderInteraction) => slider.cancel(true), end: 'back' },
  { when: 'the focus leaves', act: (slider: SliderInteraction) => slider.cancel(false), end: 'left' },
])('is over once when $when comes during a choice, and has nothing to do with it otherwise', ({ act, end }) => {
  const { log, slider } = setUp();
  expect(act(slider)).toBe(false);
  slider.step(1, false);
  expect(act(slider)).toBe(true);
  vi.advanceTimersByTime(1000);
  expect(log).toEqual(['begin', 55, end]);
  expect(slider.knobValue).toBe(50);
});

it('follows a finger within the window', () => {
  const { log, slider } = setUp();
  slider.press(0.3);
  slider.move(1.4);
  slider.move(-2);
  slider.release();
  expect(log).toEqual(['begin', 30, 90, 20, 'end']);
});

it('gives up a drag when moving is forbidden meanwhile', () => {
  const { log, props, slider } = setUp();
  slider.press(0.3);
  props.interactive = false;
  slider.move(0.4);
  slider.release();
  expect(log).toEqual(['begin', 30, 'back']);
});

it('shows where the mouse is, and chooses nothing', () => {
  const { log, slider } = setUp();
  slider.move(0.8);
  expect(slider.knobValue).toBe(80);
  slider.leave();
  expect(slider.knobValue).toBe(50);
  expect(log).toEqual([80]);
});

it('takes no input without permission, without a length, or before it has a size', () => {
  for (const { log, slider } of [setUp({ interactive: false }), setUp({ max: 0 })]) {
    slider.press(0.5);
    slider.step(1, false);
    slider.release();
    expect(log).toEqual([]);
  }
  const { log, slider } = setUp();
  slider.move(Number.NaN);
  expect(log).toEqual([]);
});
