// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { renderHook } from '../../../testing/render';
import { useIsNavigationGoBackTriggered } from './useIsNavigationGoBackTriggered';
import { ScreenCoveredContext, ScreenFocusContext } from './useIsScreenFocused';
import { useOnAppear, useOnDisappear } from './useOnAppear';

it('tells each appearance, whether Back caused it, and each disappearance', async () => {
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
      useOnDisappear(() => seen.push('gone'));
    },
    { wrapper },
  );
  for (state of ['shown', 'covered', 'shown', 'otherTab', 'shown']) rerender();
  unmount();
  expect(await Promise.all(seen)).toEqual([false, 'gone', true, 'gone', false, 'gone']);
});
