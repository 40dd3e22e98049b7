// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { act, renderHook } from '../../../testing/render';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { NativeActions } from '../../../ui/kit/input/nativeActions';
import { useOverlayVisibility } from '../useOverlayVisibility';
import { useOverlayKeys } from './useOverlayKeys';

it.each([
  { action: NativeActions.PlayPause, isShown: true },
  { action: NativeActions.Up, isShown: true },
  { action: NativeActions.Ok, isShown: true },
  { action: NativeActions.Ok, hasTile: true, isShown: false },
  { action: NativeActions.SkipForward, isShown: false },
  { action: NativeActions.Back, isShown: false },
])(
  'a hidden overlay comes with $action (a tile in its place: $hasTile): $isShown',
  ({ action, hasTile = false, isShown }) => {
    const { result } = renderHook(() => {
      const overlay = useOverlayVisibility();
      useOverlayKeys(overlay, hasTile);
      return overlay;
    });
    act(() => result.current.hide());
    act(() => nativeActionEmitter.pushNativeAction(action));
    expect(result.current.isVisible).toBe(isShown);
  },
);
