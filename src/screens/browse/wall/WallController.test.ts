// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { SwimlaneItemType } from '../data/Swimlane';
import { WallController } from './WallController';

it.each([
  { when: 'another one comes before it', presses: 2, items: 'xabcdefgh', opened: 'c' },
  { when: 'the others are replaced', presses: 2, items: 'xyzc', opened: 'c' },
  { when: 'it is replaced itself', presses: 2, items: 'abxdefgh', opened: 'x' },
  { when: 'another one comes before it and no key has been pressed', presses: 0, items: 'xabcdefgh', opened: 'x' },
])('in a row of newer items the focus is on $opened when $when', ({ presses, items, opened }) => {
  const onPress = vi.fn();
  const wall = new WallController(() => ({ onItemsNeeded() {}, onFocusRest() {}, onPress }));
  const show = (ids: string) => {
    const row = { id: 'row', title: '', itemType: SwimlaneItemType.Default, isOnNow: false };
    const swimlane = { ...row, items: [...ids].map((id) => new TitleObject(id)) };
    wall.setLayout([swimlane], { width: 2000, height: 500, inset: 20, isRtl: false });
  };
  show('abcdefgh');
  for (let count = 0; count < presses; count++) wall.move(Direction.Right, false);
  show(items);
  wall.press();
  wall.stop();
  expect(onPress.mock.calls.map(([media]) => media.id)).toEqual([opened]);
});
