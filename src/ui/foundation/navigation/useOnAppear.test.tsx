// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { renderHook } from '../../../testing/render';
import { useIsNavigationGoBackTriggered } from './useIsNavigationGoBackTriggered';
import { ScreenCoveredContext, ScreenFocusContext } from './useIsScreenFocused';
import { useOnAppear } from './useOnAppear';

it('tells each appearance, and whether Back caused it', async () => {
  // The wrapper reads this variable at each render, so a new value takes effect with the next
  // rerender.
  let state = 'shown';
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ScreenFocusContext value={state === 'shown'}>
      <ScreenCoveredContext value={state === 'covered'}>{children}</ScreenCoveredContext>
    </ScreenFocusContext>
  );
  const seen: unknown[] = [];
  const { rerender, unmount } = renderHook(
    () => {
      const isGoBack = useIsNavigationGoBackTriggered();
      useOnAppear(() => seen.push(isGoBack()));
    },
    { wrapper },
  );
  // The mount gives the first false, and the repeated 'shown' adds nothing. Coming back from
  // 'covered' gives true, coming back from 'otherTab' gives false.
  for (state of ['shown', 'covered', 'shown', 'otherTab', 'shown']) rerender();
  unmount();
  // Promise.all takes plain values and promises alike and keeps the order of the appearances.
  expect(await Promise.all(seen)).toEqual([false, true, false]);
});
