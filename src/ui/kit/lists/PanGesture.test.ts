import { expect, it } from 'vitest';
import { AnimatedValue } from '../../foundation/animation/AnimatedValue';
import { Axis, PanGesture } from './PanGesture';

it.each([
  ['a short touch is a tap', -6, 20, 0, false],
  ['a finger that has stopped leaves it at the nearest interval', -60, 500, -50, true],
  ['a throw goes on', -12, 20, -200, true],
  ['a throw ends at the bound', -200, 20, -500, true],
  ['the other bound holds too', 80, 20, 0, true],
])('%s', (_title, y, releaseMs, restsAt, isDrag) => {
  const [positionX, positionY] = [new AnimatedValue(0), new AnimatedValue(0)];
  const options = { positionX, positionY, minY: new AnimatedValue(-500), maxY: 0, axis: Axis.Y, snapToIntervalX: 50 };
  const gesture = new PanGesture(() => options).minDistance(10);
  gesture.press({ x: 0, y: 0, timeMs: 0 });
  gesture.move({ x: -40, y, timeMs: 20 });
  expect(gesture.release(releaseMs)).toBe(isDrag);
  expect([positionX.getValue(Infinity), positionY.getValue(Infinity)]).toEqual([0, restsAt]);
});
