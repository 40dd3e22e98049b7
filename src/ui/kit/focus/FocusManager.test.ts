import { expect, test } from 'vitest';
import { Direction } from '../input/nativeActions';
import { FocusManager } from './FocusManager';
import type { FocusLeafNode, FocusLeafProps, FocusParentNode, FocusParentProps } from './focusNodes';
import { LayerPriority } from './focusNodes';

const { Up, Down, Left, Right } = Direction;

type Place = [left: number, top: number, width?: number];

function createScene() {
  const manager = new FocusManager();
  const shown = new Set<string>();
  const group = (parent: FocusParentNode | undefined, props: FocusParentProps = {}) => ({
    parent,
    getProps: () => props,
  });
  return {
    manager,
    group,
    layer(priority = LayerPriority.Default, props: FocusParentProps = { rememberLastFocused: true }) {
      const node = group(undefined, props);
      return Object.assign(node, { remove: manager.registerLayer(node, priority) });
    },
    leaf(name: string, parent: FocusParentNode, [left, top, width = 90]: Place, props: Partial<FocusLeafProps> = {}) {
      const node: FocusLeafNode = {
        parent,
        getProps: () => ({
          measure: () => ({ left, top, right: left + width, bottom: top + 90 }),
          onFocusChange: (isFocused) => (isFocused ? shown.add(name) : shown.delete(name)),
          ...props,
        }),
      };
      const unregister = manager.registerNode(node);
      const remove = () => {
        unregister();
        shown.delete(name);
      };
      return Object.assign(node, { remove });
    },
    /** Everything that draws a focus after these arrows. */
    async focusAfter(...directions: Direction[]) {
      await Promise.resolve();
      for (const direction of directions) manager.move(direction);
      return [...shown].join();
    },
  };
}

test.each([
  { what: 'stays at an edge', arrows: [Up, Left], focused: 'start' },
  { what: 'keeps to its row, though a leaf beside it is nearer', arrows: [Right], focused: 'far' },
  { what: 'passes over a disabled leaf', arrows: [Down], focused: 'wide' },
  { what: 'leaves its line when nothing lies in it', arrows: [Right, Down], focused: 'beside' },
  { what: 'takes the nearest of those in line', arrows: [Down, Up], focused: 'beside' },
])('an arrow $what', async ({ arrows, focused }) => {
  const { layer, leaf, focusAfter } = createScene();
  const screen = layer();
  leaf('start', screen, [0, 0]);
  leaf('far', screen, [900, 0]);
  leaf('disabled', screen, [0, 100], { disabled: true });
  leaf('beside', screen, [200, 100]);
  leaf('wide', screen, [0, 400, 300]);
  expect(await focusAfter(...arrows)).toBe(focused);
});

test('a layer is entered by priority, and a remembering parent where it was left', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  const screen = layer();
  leaf('header', screen, [0, 0]);
  const row = group(screen, { focusPriority: 1, rememberLastFocused: true });
  leaf('first', row, [0, 100]);
  leaf('second', row, [100, 100], { focusPriority: 1 });
  leaf('third', row, [200, 100]);

  expect(await focusAfter()).toBe('second');
  expect(await focusAfter(Right, Up)).toBe('header');
  expect(await focusAfter(Down)).toBe('third');
});

test('a trap keeps the arrows in, and a leaf that consumes one is not even measured', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  const screen = layer();
  let measurements = 0;
  leaf('list', screen, [0, 0], {
    onArrow: (direction) => direction === Right,
    measure() {
      measurements += 1;
      return { left: 0, top: 0, right: 90, bottom: 90 };
    },
  });
  leaf('aside', screen, [100, 0]);
  leaf('trapped', group(screen, { trapFocus: true }), [0, 100]);

  expect([await focusAfter(Right), measurements]).toEqual(['list', 0]);
  expect(await focusAfter(Down, Up)).toBe('trapped');
});

test('the highest layer has the focus whenever it was opened, and each gives it back', async () => {
  const { manager, layer, leaf, focusAfter } = createScene();
  const screen = layer();
  const first = leaf('first', screen, [0, 0]);
  leaf('second', screen, [100, 0]);
  await focusAfter(Right);

  const error = layer(LayerPriority.ModalHigh);
  leaf('error', error, [0, 100]);
  const popup = layer(LayerPriority.ModalRegular);
  leaf('popup', popup, [0, 200]);
  expect(await focusAfter(Up, Down)).toBe('error');
  expect(manager.focus(first)).toBe(false);

  error.remove();
  expect(await focusAfter()).toBe('popup');
  popup.remove();
  expect(await focusAfter()).toBe('second');
});

test('content that comes late takes the focus, and a holding parent keeps it when its leaf goes', async () => {
  const { manager, layer, group, leaf, focusAfter } = createScene();
  const screen = layer();
  expect(await focusAfter()).toBe('');
  leaf('outside', screen, [0, 0]);
  expect(await focusAfter()).toBe('outside');

  const banner = group(screen, { holdFocus: true });
  const former = leaf('former', banner, [0, 100]);
  manager.focus(former);
  former.remove();
  const next = leaf('next', banner, [0, 100]);
  expect(await focusAfter()).toBe('next');
  next.remove();
  expect(await focusAfter()).toBe('outside');
});

test('a leaf that becomes disabled keeps the focus but takes no press', async () => {
  const { manager, layer, leaf, focusAfter } = createScene();
  let presses = 0;
  const props = { disabled: false, onPress: () => presses++ };
  const screen = layer();
  leaf('button', screen, [0, 0], props);
  leaf('other', screen, [100, 0]);
  await focusAfter();
  manager.press();

  props.disabled = true;
  manager.treeChanged();
  expect(await focusAfter()).toBe('button');
  manager.press();
  expect(presses).toBe(1);
});

test('through thousands of random changes exactly one leaf of the top layer has the focus', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  let seed = 1;
  const random = (below: number) => {
    seed = (seed * 48271) % 0x7fffffff;
    return seed % below;
  };
  const open = () => {
    const node = layer();
    const parents = [node, group(node, { holdFocus: true }), group(node, { rememberLastFocused: true })];
    return { node, parents, leaves: new Map<string, { remove(): void }>() };
  };
  const stack = [open()];

  for (let step = 0; step < 5000; step++) {
    const { parents, leaves } = stack[random(stack.length)] ?? open();
    const choice = random(20);
    if (choice === 0 && stack.length < 4) stack.push(open());
    else if (choice === 1 && stack.length > 1) stack.pop()?.node.remove();
    else if (choice < 11) {
      const place: Place = [random(8) * 100, random(8) * 100];
      leaves.set(`${step}`, leaf(`${step}`, parents[random(3)] as FocusParentNode, place));
    } else {
      const name = [...leaves.keys()][random(leaves.size || 1)] ?? '';
      leaves.get(name)?.remove();
      leaves.delete(name);
    }

    const focused = await focusAfter([Up, Down, Left, Right][random(4)] as Direction);
    const candidates = [...(stack.at(-1)?.leaves.keys() ?? [])];
    expect(candidates.length > 0 ? candidates : ['']).toContain(focused);
  }
});
