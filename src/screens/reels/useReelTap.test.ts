// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { renderHook } from '../../testing/render';
import { useReelTap } from './useReelTap';

// The rerender stands for the sound arriving between touch and click. That click is swallowed
// although isSilent is false by then, and the next one counts.
it('pauses by the press after the one that gave the sound, also by a key', () => {
  const onPress = vi.fn();
  const { result, rerender } = renderHook((isSilent) => useReelTap(isSilent, onPress), { initialProps: true });
  result.current.onPointerDown();
  rerender(false);
  result.current.onClick();
  expect(onPress).not.toHaveBeenCalled();
  result.current.onClick();
  expect(onPress).toHaveBeenCalledOnce();
});
