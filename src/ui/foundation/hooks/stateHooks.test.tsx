// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { act, renderHook } from '../../../testing/render';
import { useButtonTestID } from './useButtonTestID';
import { useScreenOrientation } from './useScreenOrientation';
import { useScrollViewChunksLayout } from './useScrollViewChunksLayout';
import { useShallowComparedState } from './useShallowComparedState';
import { useStaticallyFocused } from './useStaticallyFocused';
import type { TestIDs } from './useTestID';
import { TestIDContext } from './useTestID';

it('renders nothing for a shallowly equal state', () => {
  // A copy with equal entries causes no render. In the second update `b` gives way to `c`, both
  // undefined, so comparing the values alone would miss the change: the keys count too.
  const onRender = vi.fn(() => useShallowComparedState<object>({ a: 1, b: undefined }));
  const [, set] = renderHook(onRender).result.current;
  act(() => set((former) => ({ ...former })));
  expect(onRender).toHaveBeenCalledOnce();
  act(() => set({ a: 1, c: undefined }));
  expect(onRender).toHaveBeenCalledTimes(2);
});

it("follows a parent's static focus, and then stays out of the engine", () => {
  // Without a flag the focus comes from `onFocusStateChanged`. Once the parent passes one, the
  // flag decides: false overrides the focus reported before and makes the element unfocusable.
  const { result, rerender } = renderHook((flag?: boolean) => useStaticallyFocused(true, flag));
  act(() => result.current.onFocusStateChanged(true));
  expect(result.current).toMatchObject({ focused: true, focusable: true });
  rerender(false);
  expect(result.current).toMatchObject({ focused: false, focusable: false });
  rerender(true);
  expect(result.current.focused).toBe(true);
});

it('gives the last chunk the rest of the axis', () => {
  // Before the content size is known there are no chunks. A width of 1000 in three parts gives 333
  // each, starting at 0, 333 and 666, and the last chunk takes the remaining 334 so that no pixel
  // is left uncovered.
  const { result } = renderHook(() => useScrollViewChunksLayout(true, 3));
  expect(result.current.chunksLayout).toEqual([]);
  act(() => result.current.updateContentSize({ width: 1000, height: 300 }));
  expect(result.current.chunksLayout.map(({ x, width, height }) => `${x} ${width} ${height}`)).toEqual([
    '0 333 300',
    '333 333 300',
    '666 334 300',
  ]);
});

// The rows show the precedence: an own `testID` beats the context, the context's `ZorvanButton`
// entry beats a generated name, and text beats the icon. Empty text counts as none, and the entry
// for `Modal` has no effect on a button.
it.each<[Parameters<typeof useButtonTestID>[0], TestIDs, string]>([
  [{ text: '' }, {}, 'button'],
  [{ text: 'Sign in', icon: { type: 'lock' } }, { Modal: 'modal' }, 'button_sign_in'],
  [{ text: '', icon: { type: 'lock' } }, {}, 'button_lock'],
  [{ text: 'OK' }, { ZorvanButton: ({ text }: { text: string }) => `key_${text}` }, 'key_OK'],
  [{ testID: 'own' }, { ZorvanButton: 'other' }, 'own'],
])('names the button %o in the context %o "%s"', (props, ids, expected) => {
  const { result } = renderHook(() => useButtonTestID(props), {
    wrapper: ({ children }) => <TestIDContext value={ids}>{children}</TestIDContext>,
  });
  expect(result.current).toBe(expected);
});

it('follows a rotation only while active, and catches up afterwards', () => {
  // `Object.assign` returns the window itself, so the event is dispatched after both sizes have
  // been set.
  const resize = (innerWidth: number, innerHeight: number) =>
    act(() => void Object.assign(window, { innerWidth, innerHeight }).dispatchEvent(new Event('resize')));
  resize(800, 400);
  const { result, rerender } = renderHook((active) => useScreenOrientation('test', active), { initialProps: false });
  resize(400, 800);
  // Rendering again while inactive must keep the landscape answer, though the window is upright by
  // now. Activation then has to read the size itself, since no further resize event comes.
  rerender(false);
  expect(result.current.isLandscape).toBe(true);
  rerender(true);
  expect(result.current.isPortrait).toBe(true);
  resize(800, 400);
  expect(result.current.isLandscape).toBe(true);
});
