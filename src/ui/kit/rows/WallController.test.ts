// @vitest-environment jsdom
import { createElement } from 'react';
import { expect, it, vi } from 'vitest';
import { Direction } from '../input/nativeActions';
import { moveToAction } from './moveToAction';
import { pointAt } from './pointing';
import type { Row } from './Row';
import { WallController } from './WallController';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isMouseAvailable: false }));

const VIEWPORT = { width: 480, height: 500, inset: 20, isRtl: false };

function rowOf(ids: string, more: Partial<Row<{ id: string }>>): Row<{ id: string }> {
  return {
    id: ids,
    items: [...ids].map((id) => ({ id })),
    height: 200,
    headerHeight: 0,
    itemWidth: 100,
    frameSize: { width: 90, height: 90 },
    renderItem: ({ id }) => createElement('i', { key: id }),
    isSameItem: (item, other) => item.id === other.id,
    onPress() {},
    ...more,
  };
}

it.each([
  { when: 'another one comes before it', presses: 2, items: 'xabcdefgh', opened: 'c' },
  { when: 'the others are replaced', presses: 2, items: 'xyzc', opened: 'c' },
  { when: 'it is replaced itself', presses: 2, items: 'abxdefgh', opened: 'x' },
  { when: 'it goes away, as an event that has ended', presses: 2, items: 'abdefgh', opened: 'd' },
  { when: 'the row becomes too short for it', presses: 4, items: 'ab', opened: 'b' },
  { when: 'another one comes before it and no key has been pressed', presses: 0, items: 'xabcdefgh', opened: 'x' },
])('in a row of newer items the focus is on $opened when $when', ({ presses, items, opened }) => {
  const onPress = vi.fn();
  const wall = new WallController(() => ({}));
  const show = (ids: string) => wall.setLayout([rowOf(ids, { id: 'row', onPress })], VIEWPORT);
  show('abcdefgh');
  for (let count = 0; count < presses; count++) wall.move(Direction.Right, false);
  show(items);
  wall.press();
  wall.stop();
  expect(onPress.mock.calls.map(([item]) => item.id)).toEqual([opened]);
});

it('finds the actions above a row once it has left the first item, and a held key passes them by', () => {
  const { Up, Down, Left, Right } = Direction;
  const pressed: string[] = [];
  const onPress = ({ id }: { readonly id: string }) => pressed.push(id);
  const actions = ['all', 'edit'].map((name) => ({ name, label: name, onPress: () => pressed.push(name) }));
  const wall = new WallController(() => ({}));
  wall.moveToAction = moveToAction;
  wall.setLayout([rowOf('abc', { onPress }), rowOf('xyz', { onPress, actions })], VIEWPORT);
  const press = (direction: Direction, isRepeat = false) => {
    wall.move(direction, isRepeat);
    wall.press();
  };
  for (const direction of [Down, Up]) press(direction);
  for (const direction of [Down, Right, Up, Right, Right, Left, Down, Up, Up]) press(direction);
  press(Down);
  press(Up, true);
  wall.stop();
  expect(pressed.join(' ')).toBe('x a x y all edit edit all y all a y a');
});

it.each([
  { row: 'a row of one item', items: 'a', keepsActions: false },
  { row: 'a row that always has them', items: 'abc', keepsActions: true },
])('finds the actions above $row at once', ({ items, keepsActions }) => {
  const onPress = vi.fn();
  const wall = new WallController(() => ({}));
  wall.moveToAction = moveToAction;
  wall.setLayout([rowOf(items, { keepsActions, actions: [{ name: 'all', label: 'all', onPress }] })], VIEWPORT);
  wall.move(Direction.Up, false);
  wall.press();
  wall.stop();
  expect(onPress).toHaveBeenCalledOnce();
});

it('scrolls to the row that the mouse has focused at the lower edge when the focus comes back without the mouse', () => {
  const wall = new WallController(() => ({}));
  wall.setLayout([rowOf('abc', {}), rowOf('uvw', {}), rowOf('xyz', {})], VIEWPORT);
  const enter = (isPointing: boolean) => {
    wall.isPointing = isPointing;
    wall.setHasFocus(true);
    return wall.wall.scroll.topRowIndex;
  };
  wall.jump((rows) => pointAt(rows, 'xyz'), false);
  expect(enter(true)).toBe(0);
  wall.setHasFocus(false);
  expect(enter(false)).toBe(1);
  wall.stop();
});

it('leaves all where it was when the viewer comes back from what a click has opened', () => {
  const wall = new WallController(() => ({}));
  wall.setLayout([rowOf('abc', {}), rowOf('uvw', {}), rowOf('xyz', {})], VIEWPORT);
  wall.isPointing = true;
  wall.setHasFocus(true);
  wall.jump((rows) => pointAt(rows, 'xyz'), false);
  wall.press();
  // The question for a PIN comes first.
  for (const hasFocus of [false, true, false, true]) wall.setHasFocus(hasFocus);
  expect(wall.wall.scroll.topRowIndex).toBe(0);
  wall.stop();
});

it('gives the browser’s focus to the same item again when the viewer comes back', async () => {
  vi.useFakeTimers();
  const strip = document.body.appendChild(document.createElement('div'));
  strip.innerHTML = '<button data-index="0"></button>';
  const wall = new WallController(() => ({}));
  wall.setLayout([rowOf('abc', {})], VIEWPORT);
  const { painter } = wall;
  for (const ref of [painter.stack, painter.cursor, painter.ring]) ref.current = document.createElement('div');
  painter.setStrip('abc', strip);
  for (const hasFocus of [true, false, true]) {
    wall.setHasFocus(hasFocus);
    await vi.runAllTimersAsync();
    expect(document.activeElement === strip.firstElementChild).toBe(hasFocus);
  }
  wall.stop();
  vi.useRealTimers();
});

it('asks for the next page when the focus enters a row that shows all it has', () => {
  vi.useFakeTimers();
  const needed = new Map<string, number>();
  const wall = new WallController(() => ({ onItemsNeeded: (rowId, count) => needed.set(rowId, count) }));
  wall.setLayout([rowOf('abc', {}), rowOf('uvwxyz', {})], VIEWPORT);
  wall.setHasFocus(true);
  vi.runAllTimers();
  expect(needed.get('uvwxyz')).toBe(6);
  wall.move(Direction.Down, false);
  vi.runAllTimers();
  expect(needed.get('uvwxyz')).toBeGreaterThan(6);
  vi.useRealTimers();
});

it('finds the focused item when that is drawn later than its row', () => {
  vi.useFakeTimers();
  const wall = new WallController(() => ({}));
  const [stack, cursor, ring, strip] = ['', '', '', ''].map(() => document.createElement('div'));
  for (const [name, element] of Object.entries({ stack, cursor, ring }))
    Object.assign(wall.painter, { [name]: { current: element } });
  wall.painter.setStrip('abc', strip as HTMLElement);
  wall.setLayout([rowOf('abc', {})], VIEWPORT);
  wall.setHasFocus(true);
  vi.advanceTimersByTime(1000);
  strip?.insertAdjacentHTML('beforeend', '<button data-index="0">a</button>');
  vi.advanceTimersByTime(1000);
  expect(strip?.querySelector('button')?.dataset.focused).toBe('true');
  wall.stop();
  vi.useRealTimers();
});
