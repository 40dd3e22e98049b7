// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { act, advance, renderHook } from '../../../testing/render';
import { SideMenuState } from '../../foundation/navigation/SideMenuState';
import { ScreenCoveredContext } from '../../foundation/navigation/useIsScreenFocused';
import { useSideMenuState } from './useSideMenuState';

it.each([
  { focusReturnsTo: 'the top menu', expected: SideMenuState.Expanded },
  { focusReturnsTo: 'the content', expected: SideMenuState.Collapsed },
])('is $expected when a cover goes and the focus returns to $focusReturnsTo', async ({ focusReturnsTo, expected }) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let isCovered = false;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ScreenCoveredContext value={isCovered}>{children}</ScreenCoveredContext>
  );
  const { result, rerender } = renderHook(() => useSideMenuState(false, false), { wrapper });
  act(() => result.current.onContentEnter());
  act(() => result.current.onContentEscape());
  isCovered = true;
  rerender();
  await advance(5000);
  expect(result.current.state).toBe(SideMenuState.Collapsed);

  isCovered = false;
  rerender();
  if (focusReturnsTo === 'the content') act(() => result.current.onContentEnter());
  await advance(1000);
  expect(result.current.state).toBe(expected);
});
