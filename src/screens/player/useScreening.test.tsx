// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { mw } from '../../core/mw';
import { TitleObject } from '../../model/media/TitleObject';
import { playable, setUpOnDemand } from '../../testing/onDemandStage';
import { act, advance, renderHook } from '../../testing/render';
import { ScreenFocusContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useScreening } from './useScreening';

it('stops while another tab is in front, and then goes on where it was', async () => {
  vi.useFakeTimers();
  const { native, player } = setUpOnDemand();
  const film = playable(Object.assign(new TitleObject('film'), { isBlocked: () => false }));
  Object.assign(mw.catalog, { getTitleById: async () => film });
  let isInFront = true;
  const wrapper = ({ children }: { readonly children: ReactNode }) => (
    <ScreenFocusContext value={isInFront}>{children}</ScreenFocusContext>
  );
  const wish = { contentLocation: '' };
  const { rerender } = renderHook((source) => useScreening(source, wish), { wrapper, initialProps: film });
  await advance(2000);
  await act(() => player.changeParameters({ position: 600 }));
  await advance(2000);

  isInFront = false;
  rerender(film);
  await advance(1000);
  expect(native.url).toBeUndefined();

  isInFront = true;
  rerender(film);
  await advance(2000);
  expect(player.getParameters().position).toBeGreaterThanOrEqual(600);
});
