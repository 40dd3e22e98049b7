import { expect, test } from 'vitest';
import { seededRandom } from '../../../testing/seededRandom';
import { Direction } from '../input/nativeActions';
import { FocusLayerPriority } from './FocusLayerPriority';
import { FocusManager } from './FocusManager';
import type { FocusLayerProps, FocusLeafNode, FocusLeafProps, FocusParentNode, FocusParentProps } from './focusNodes';
import { ParentHandles } from './ParentHandles';

const { Up, Down, Left, Right } = Direction;

type Place = [left: number, top: number, width?: number];

function createScene() {
  const manager = new FocusManager();
  const shown = new Set<string>();
  let layerCount = 0;
  const group = (parent: FocusParentNode | undefined, props: FocusParentProps & { isRtl?: boolean } = {}) => ({
    parent,
    getProps: () => props,
  });
  return {
    manager,
    group,
    layer(
      priority = FocusLayerPriority.Default,
      props: FocusLayerProps = { rememberLastFocused: true },
      parent?: FocusParentNode,
    ) {
      const node = { ...group(parent, props), layerOrder: ++layerCount };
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

test('an arrow is not drawn aside by what overlaps its line a little, and finds a thin leaf in it', async () => {
  const { layer, leaf, focusAfter } = createScene();
  const screen = layer();
  leaf('start', screen, [100, 0]);
  leaf('aside', screen, [0, 100, 101]);
  leaf('below', screen, [102, 110]);
  leaf('thin', screen, [140, 300, 0]);
  leaf('last', screen, [100, 500]);
  expect(await focusAfter(Down)).toBe('below');
  expect(await focusAfter(Down)).toBe('thin');
});

test('Up and Down pass no line of a form by, though its controls stand at the side', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  const dialog = layer();
  leaf('choice', dialog, [0, 0]);
  const form = group(dialog, { movesByLine: true });
  leaf('less', form, [300, 100]);
  leaf('more', form, [500, 100]);
  leaf('switch', form, [500, 200]);
  leaf('delete', dialog, [0, 300]);
  leaf('cancel', dialog, [500, 400]);
  expect(await focusAfter(Down)).toBe('less');
  expect(await focusAfter(Right, Down)).toBe('switch');
  expect(await focusAfter(Down)).toBe('delete');
  expect(await focusAfter(Up, Up, Up)).toBe('choice');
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

test('an arrow sets out from where its leaf says', async () => {
  const { layer, leaf, focusAfter } = createScene();
  const screen = layer();
  const lastColumn = { left: 600, top: 0, right: 690, bottom: 90 };
  const measureExit = (direction: Direction) => (direction === Down ? lastColumn : undefined);
  leaf('grid', screen, [0, 0, 690], { measureExit });
  leaf('middle', screen, [300, 100]);
  leaf('last', screen, [600, 100]);
  leaf('above', screen, [300, -100]);
  leaf('above last', screen, [600, -100]);
  expect(await focusAfter(Up)).toBe('above');
  expect(await focusAfter(Down, Down)).toBe('last');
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

  const error = layer(FocusLayerPriority.ModalHigh);
  leaf('error', error, [0, 100]);
  const popup = layer(FocusLayerPriority.ModalRegular);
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

test('what vanishes with the focus, or while a dialog covers it, hands it to its neighbour', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  const screen = layer();
  const [, , , fourth, fifth] = [0, 1, 2, 3, 4].map((row) => {
    const parent = group(screen);
    leaf(`play ${row}`, parent, [-900, row * 100]);
    return leaf(`${row}`, parent, [0, row * 100], { focusPriority: row === 0 ? 1 : 0 });
  });
  await focusAfter(Down, Down, Down);
  fourth?.remove();
  expect(await focusAfter(Down)).toBe('4');

  const dialog = layer(FocusLayerPriority.ModalRegular);
  leaf('delete', dialog, [500, 0]);
  await focusAfter();
  fifth?.remove();
  dialog.remove();
  expect(await focusAfter()).toBe('2');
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

const SCREEN = { rememberLastFocused: true, allowStaticLayerFocus: true, trapExitEdges: [Up] };
const MENU = { enterStrategy: 'byPriority', allowStaticLayerFocus: true, trapExitEdges: [Down] } as const;

test("Up from a screen reaches the menu's selected item and Down returns, but not under a dialog", async () => {
  const { manager, layer, leaf, focusAfter } = createScene();
  const menu = layer(FocusLayerPriority.Static, MENU);
  const home = leaf('home', menu, [100, 0], { focusPriority: 1 });
  leaf('selected', menu, [500, 0], { focusPriority: 2 });
  const screen = layer(FocusLayerPriority.Default, SCREEN);
  leaf('first', screen, [0, 100]);
  leaf('second', screen, [100, 100]);

  expect(await focusAfter(Right, Up)).toBe('selected');
  expect(await focusAfter(Left, Up)).toBe('home');
  expect(await focusAfter(Down)).toBe('second');

  manager.focus(home);
  leaf('dialog', layer(FocusLayerPriority.ModalRegular, { trapExitEdges: [Up] }), [0, 300]);
  expect(await focusAfter(Up)).toBe('dialog');
  expect(manager.focus(home)).toBe(false);
});

test('dialogs that the menu has opened give it the focus back, unless a new screen takes it', async () => {
  const { manager, layer, leaf, focusAfter } = createScene();
  const menu = layer(FocusLayerPriority.Static, MENU);
  leaf('selected', menu, [0, 0], { focusPriority: 2 });
  const signOut = leaf('signOut', menu, [100, 0]);
  leaf('tile', layer(FocusLayerPriority.Default, SCREEN), [0, 100]);
  const ask = (name: string) => {
    const dialog = layer(FocusLayerPriority.ModalRegular);
    manager.focus(leaf(name, dialog, [0, 300]));
    return dialog;
  };
  await focusAfter();
  manager.focus(signOut);
  const question = ask('question');
  expect(await focusAfter()).toBe('question');
  question.remove();
  const failure = ask('failure');
  expect(await focusAfter()).toBe('failure');
  failure.remove();
  expect(await focusAfter()).toBe('signOut');

  const last = ask('last');
  await focusAfter();
  last.remove();
  leaf('login', layer(FocusLayerPriority.Default, SCREEN), [0, 100]);
  expect(await focusAfter()).toBe('login');
});

test.each([
  { viewer: 'waits', arrows: [], focused: 'late' },
  { viewer: 'moves on in the menu', arrows: [Right], focused: 'next' },
])('a screen is empty at first and the viewer $viewer', async ({ arrows, focused }) => {
  const { layer, leaf, focusAfter } = createScene();
  const menu = layer(FocusLayerPriority.Static, MENU);
  leaf('home', menu, [0, 0]);
  leaf('next', menu, [100, 0]);
  const screen = layer(FocusLayerPriority.Default, SCREEN);
  expect(await focusAfter()).toBe('home');
  await focusAfter(...arrows);
  leaf('late', screen, [0, 100]);
  expect(await focusAfter()).toBe(focused);
});

test('the screens of a hidden tab are out of reach, and remember where they were', async () => {
  const { manager, layer, group, leaf, focusAfter } = createScene();
  const root = layer(FocusLayerPriority.Root);
  const tabs = [{ active: true }, { active: false }];
  for (const [index, tab] of tabs.entries()) {
    const screen = layer(FocusLayerPriority.Default, SCREEN, group(root, tab));
    leaf(`a${index}`, screen, [0, 0]);
    leaf(`b${index}`, screen, [100, 0]);
  }
  const switchTabs = () => {
    for (const tab of tabs) tab.active = !tab.active;
    manager.treeChanged();
    return focusAfter();
  };
  expect([await focusAfter(Right), await switchTabs(), await switchTabs()]).toEqual(['b0', 'a1', 'b0']);
});

test.each([
  { props: {}, focused: 'middle' },
  { props: { enterStrategy: 'topLeft' }, focused: 'left' },
  { props: { enterStrategy: 'topLeft', isRtl: true }, focused: 'right' },
  { props: { enterStrategy: 'byPriority' }, focused: 'favoured' },
] as const)('an arrow enters a parent with $props at $focused', async ({ props, focused }) => {
  const { layer, group, leaf, focusAfter } = createScene();
  const screen = layer();
  leaf('start', screen, [100, 0]);
  const grid = group(group(screen), props);
  leaf('middle', grid, [100, 100], { focusPriority: 1000 });
  leaf('right', grid, [200, 100]);
  leaf('left', grid, [0, 100]);
  leaf('favoured', group(grid, { focusPriority: 2000 }), [0, 200]);
  expect(await focusAfter(Down)).toBe(focused);
});

test('a trap reports the arrows that it refuses and lets the others out; a frozen leaf has its own exits', async () => {
  const { layer, group, leaf, focusAfter } = createScene();
  const refused: Direction[] = [];
  const screen = layer();
  const section = group(screen, { trapFocus: true, trapExitEdges: [Right], onFocusTrapped: (to) => refused.push(to) });
  leaf('inside', section, [0, 0]);
  leaf('lower', section, [-100, 100]);
  leaf('below', screen, [0, 100]);
  leaf('frozen', screen, [100, 0], { freezeFocus: true, exitEdges: [Left] });

  expect([await focusAfter(Up, Down), refused]).toEqual(['inside', [Up, Down]]);
  expect(await focusAfter(Right, Down)).toBe('frozen');
  expect(await focusAfter(Left)).toBe('inside');
});

test('parents hear of entry, moves and escape, also when one of them sends the focus on', async () => {
  const { manager, layer, group, leaf, focusAfter } = createScene();
  const heard: string[] = [];
  const listen = (name: string, onEnter?: () => void): FocusParentProps => ({
    onFocusEnter() {
      heard.push(`enter ${name}`);
      onEnter?.();
    },
    onFocusEscape: () => heard.push(`escape ${name}`),
    onInternalFocusUpdate: () => heard.push(`move ${name}`),
  });
  const screen = layer();
  const row = group(screen, listen('row'));
  const first = leaf('first', row, [0, 0]);
  leaf('second', row, [100, 0]);
  leaf(
    'bouncer',
    group(
      group(
        screen,
        listen('outer', () => manager.focus(first)),
      ),
      listen('inner'),
    ),
    [0, 100],
  );

  expect(await focusAfter(Right, Down)).toBe('first');
  expect(heard).toEqual(['enter row', 'move row', 'escape row', 'enter outer', 'escape outer', 'enter row']);
});

test('of two requests for parents that are not mounted the second is obeyed, though its layer comes last', async () => {
  const { manager, layer, group, leaf, focusAfter } = createScene();
  leaf('screen', layer(), [0, 0]);
  await focusAfter();
  const handles = new ParentHandles();
  handles.focus(2);
  handles.focus(1);

  const dialog = { ...group(undefined), layerOrder: 10 };
  for (const index of [0, 1, 2]) {
    const section = group(dialog);
    leaf(`section ${index}`, section, [0, index * 100]);
    handles.onReady(index, { focus: () => manager.focusParent(section) });
  }
  manager.registerLayer(dialog, FocusLayerPriority.ModalRegular);
  expect(await focusAfter()).toBe('section 1');
});

test('a leaf is measured once until the layout changes, unless it moves', async () => {
  const { manager, layer, leaf, focusAfter } = createScene();
  const counts = [0, 0];
  const screen = layer();
  for (const index of [0, 1]) {
    const measure = () => {
      counts[index] = (counts[index] ?? 0) + 1;
      return { left: index * 100, top: 0, right: index * 100 + 90, bottom: 90 };
    };
    leaf(`${index}`, screen, [0, 0], { measure, omitGeometryCaching: index === 1 });
  }
  await focusAfter(Right, Left, Right);
  expect(counts).toEqual([1, 3]);
  manager.updateNodeGeometry();
  await focusAfter(Left);
  expect(counts).toEqual([2, 4]);
});

test('a leaf in sliding content is not measured again after a slide, and is found where it is now', async () => {
  const { layer, leaf, focusAfter } = createScene();
  const screen = layer();
  let [offset, measurements] = [0, 0];
  const at = (top: number) => ({ left: 100, top: top - offset, right: 190, bottom: top - offset + 90 });
  const scrollArea = { layer: screen, horizontal: false, measure: () => undefined, measureContent: () => at(0) };
  leaf('beside', screen, [0, 0]);
  for (const top of [0, 100]) {
    const measure = () => {
      measurements += 1;
      return at(top);
    };
    leaf(`at ${top}`, screen, [0, 0], { scrollArea, measure });
  }
  expect(await focusAfter(Right)).toBe('at 0');
  offset = 100;
  expect([await focusAfter(Left, Right), measurements]).toEqual(['at 100', 2]);
});

test.each([1, 2, 3])(
  'through random changes exactly one live leaf of the top layer has the focus (seed %i)',
  async (start) => {
    const { manager, layer, group, leaf, focusAfter } = createScene();
    const random = seededRandom(start);
    const pick = <Item>(items: readonly Item[]) => items[random(items.length)] as Item;
    const open = (priority: FocusLayerPriority) => {
      const node = layer(priority);
      const hideable = { active: true, enterStrategy: 'topLeft' as const };
      const holder = group(node, { holdFocus: true, enterStrategy: 'byPriority' });
      const hideableNode = group(holder, hideable);
      const parents = [node, holder, hideableNode, group(node, { rememberLastFocused: true, trapFocus: true })];
      const leaves: { name: string; props: { disabled: boolean }; node: ReturnType<typeof leaf> }[] = [];
      return { node, priority, parents, hideable, hideableNode, leaves };
    };
    const stack = [open(FocusLayerPriority.Default)];
    let before = '';

    for (let step = 0; step < 4000; step++) {
      const { parents, leaves, hideable } = pick(stack);
      const choice = random(24);
      if (choice === 0 && stack.length < 4) stack.push(open(pick([0, 30, 40])));
      else if (choice === 1 && stack.length > 1) stack.splice(random(stack.length), 1)[0]?.node.remove();
      else if (choice < 4) hideable.active = !hideable.active;
      else if (choice < 12 || leaves.length === 0) {
        const props = { disabled: false, focusPriority: random(3) };
        const node = leaf(`${step}`, pick(parents), [random(8) * 100, random(8) * 100], props);
        leaves.push({ name: `${step}`, props, node });
      } else if (choice < 15) pick(leaves).props.disabled = random(2) === 0;
      else if (choice < 16) manager.focus(pick(leaves).node);
      else leaves.splice(random(leaves.length), 1)[0]?.node.remove();
      manager.treeChanged();

      const top = stack.reduce((upper, next) => (next.priority >= upper.priority ? next : upper));
      const inReach = top.leaves.filter(({ node }) => node.parent !== top.hideableNode || top.hideable.active);
      for (const arrows of [[], [pick([Up, Down, Left, Right])]]) {
        const focused = await focusAfter(...arrows);
        const allowed = inReach.filter(({ name, props }) => !props.disabled || name === before).map(({ name }) => name);
        expect(allowed.length > 0 ? allowed : [''], `step ${step}`).toContain(focused);
        before = focused;
      }
    }
  },
);
