// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { act, renderHook } from '../../../testing/render';
import { useKeyboardHeight } from './useKeyboardHeight';

// The keyboard covers 720 - 420 = 300 pixels, which make 450 layout units at a screen scale of
// 2/3. The pinch leaves 720 - 359.8 × 2 = 0.4 pixels, which are floored to 0.
it.each([
  { cause: 'a keyboard', height: 420, scale: 1, covered: 450 },
  { cause: 'a pinch', height: 359.8, scale: 2, covered: 0 },
])('counts $covered layout units as covered when $cause shrinks the viewport', ({ height, scale, covered }) => {
  const visualViewport = Object.assign(new EventTarget(), { height: 720, scale: 1 });
  const window = { innerWidth: 1280, innerHeight: 720, visualViewport };
  // Stubbed before the hook renders, since it subscribes to the viewport and reads the window's
  // size from these globals.
  for (const [name, value] of Object.entries(window)) vi.stubGlobal(name, value);
  onTestFinished(() => void vi.unstubAllGlobals());

  const { result } = renderHook(useKeyboardHeight);
  act(() => void Object.assign(visualViewport, { height, scale }).dispatchEvent(new Event('resize')));
  expect(result.current).toBe(covered);
});
