// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { renderHook } from '../../testing/render';
import { useReelTap } from './useReelTap';

it('pauses by the tap after the one that gave the sound', () => {
  const onPress = vi.fn();
  const { result, rerender } = renderHook((isSilent) => useReelTap(isSilent, onPress), { initialProps: true });
  for (const presses of [0, 1]) {
    result.current.onPointerDown();
    rerender(false);
    result.current.onClick();
    expect(onPress).toHaveBeenCalledTimes(presses);
  }
});
