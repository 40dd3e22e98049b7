// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { act, advance, renderHook } from '../../testing/render';
import { useOverlayVisibility } from './useOverlayVisibility';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('comes with a pause and stays, goes some seconds after it, and obeys a viewer who hides it meanwhile', async () => {
  const initialProps: { readonly isPaused?: boolean; readonly hasModal?: boolean } = {};
  const { result, rerender } = renderHook(
    ({ isPaused = false, hasModal = false }) => useOverlayVisibility(isPaused, hasModal),
    { initialProps },
  );
  const waitLong = () => advance(60_000);
  await waitLong();
  expect(result.current.isVisible).toBe(false);

  rerender({ isPaused: true });
  await waitLong();
  expect(result.current.isVisible).toBe(true);
  rerender({ isPaused: false });
  await advance(1000);
  expect(result.current.isVisible).toBe(true);
  await waitLong();
  expect(result.current.isVisible).toBe(false);

  rerender({ isPaused: true });
  act(() => result.current.hide());
  await waitLong();
  expect(result.current.isVisible).toBe(false);
  rerender({ isPaused: true, hasModal: true });
  expect(result.current.isVisible).toBe(true);

  rerender({ isPaused: true });
  act(() => result.current.setHidePrevented(true));
  act(() => result.current.setHidePrevented(false));
  await waitLong();
  expect(result.current.isVisible, 'another reason has ended, and it is still paused').toBe(true);
});
