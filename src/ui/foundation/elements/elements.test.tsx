// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { fireEvent, render, screen } from '../../../testing/render';
import { RtlContext } from '../hooks/useRtl';
import { createStyles } from '../theme/createStyles';
import type { StyleProp } from './style';
import { Text } from './Text';
import { View } from './View';

const lasting = createStyles({
  roomy: { padding: 8, paddingTop: 2, marginStart: 4, width: 10 },
  tight: { paddingHorizontal: 0, width: 20 },
  grown: { flex: 1 },
  moved: { transform: [{ translateX: 5 }, { scale: 2 }], opacity: 0.5, lineHeight: 20, flexBasis: 30, flexGrow: 2 },
});

function draw(style: StyleProp, isRtl = false) {
  render(
    <RtlContext value={isRtl}>
      <View testID="view" style={style} />
    </RtlContext>,
  );
  const view = screen.getByTestId('view');
  return { view, look: getComputedStyle(view) };
}

it.each<{ what: string; style: StyleProp; isRtl?: boolean; look: Record<string, string> }>([
  { what: 'the particular wins within a style', style: lasting.roomy, look: { paddingTop: '2px', paddingLeft: '8px' } },
  {
    what: 'a later style replaces what it names',
    style: [lasting.roomy, [false, lasting.tight]],
    look: { paddingTop: '2px', paddingLeft: '0px', width: '20px' },
  },
  { what: 'a passing style wins over those before it', style: [lasting.tight, { width: 30 }], look: { width: '30px' } },
  { what: 'and loses to those after it', style: [{ width: 30 }, lasting.tight], look: { width: '20px' } },
  { what: 'an undefined value changes nothing', style: [lasting.tight, { width: undefined }], look: { width: '20px' } },
  { what: 'the start is left', style: lasting.roomy, look: { marginLeft: '4px', marginRight: '0px' } },
  { what: 'or right', style: lasting.roomy, isRtl: true, look: { marginLeft: '0px', marginRight: '4px' } },
  { what: 'the base is below all', style: lasting.grown, look: { flexShrink: '1', flexGrow: '1' } },
  {
    what: 'numbers get their unit',
    style: lasting.moved,
    look: {
      transform: 'translateX(5px) scale(2)',
      opacity: '0.5',
      lineHeight: '20px',
      flexBasis: '30px',
      flexGrow: '2',
    },
  },
])('styles: $what', ({ style, isRtl, look }) => {
  expect(draw(style, isRtl).look).toMatchObject(look);
});

it('gives lasting styles a class, and the same one to each element that has them', () => {
  const style = [lasting.roomy, lasting.tight];
  const { container } = render([<View key="a" style={style} />, <View key="b" style={[...style]} />]);
  const [first, second] = [...container.children];
  expect([first?.getAttribute('style'), first?.className]).toEqual([null, second?.className]);
});

it('keeps texts from being selected in Safari too', () => {
  draw(createStyles({ fixed: { userSelect: 'none' } }).fixed);
  const rules = [...document.styleSheets].flatMap(({ cssRules }) => [...cssRules]);
  expect(rules.at(-1)?.cssText).toContain('-webkit-user-select: none');
});

it('measures only what is asked for its layout', () => {
  const observe = vi.fn();
  vi.stubGlobal(
    'ResizeObserver',
    vi.fn(function observer() {
      return { observe, unobserve() {} };
    }),
  );
  render([<Text key="a" onLayout={undefined} />, <View key="b" onLayout={undefined} />]);
  expect(observe).not.toHaveBeenCalled();
  render([<Text key="a" onLayout={() => {}} />, <View key="b" onLayout={() => {}} />]);
  expect(observe).toHaveBeenCalledTimes(2);
});

it('keeps the press of a text from what is around it', () => {
  const [onPress, onClick] = [vi.fn(), vi.fn()];
  render(
    <View onClick={onClick}>
      <Text onPress={onPress}>More</Text>
    </View>,
  );
  fireEvent.click(screen.getByText('More'));
  expect([onPress, onClick].map((handler) => handler.mock.calls.length)).toEqual([1, 0]);
});
