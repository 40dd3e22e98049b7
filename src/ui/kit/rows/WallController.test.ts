// @vitest-environment jsdom
import { createElement } from 'react';
import { expect, it, vi } from 'vitest';
import { Direction } from '../input/nativeActions';
import type { Row } from './Row';
import { WallController } from './WallController';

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
  const show = (ids: string) => {
    const row: Row<{ id: string }> = {
      id: 'row',
      items: [...ids].map((id) => ({ id })),
      height: 200,
      headerHeight: 0,
      itemWidth: 100,
      frameSize: { width: 90, height: 90 },
      renderItem: ({ id }) => createElement('i', { key: id }),
      isSameItem: (item, other) => item.id === other.id,
      onPress,
    };
    wall.setLayout([row], { width: 480, height: 500, inset: 20, isRtl: false });
  };
  show('abcdefgh');
  for (let count = 0; count < presses; count++) wall.move(Direction.Right, false);
  show(items);
  wall.press();
  wall.stop();
  expect(onPress.mock.calls.map(([item]) => item.id)).toEqual([opened]);
});
