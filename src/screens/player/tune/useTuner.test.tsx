// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { setUpPlayback } from '../../../testing/playbackStage';
import { act, advance, renderHook } from '../../../testing/render';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { useTuner } from './useTuner';

it('plays while its tab is in front, and goes back to a channel that is chosen again', async () => {
  vi.useFakeTimers();
  const { native, backOffice } = setUpPlayback();
  let isInFront = true;
  const wrapper = ({ children }: { readonly children: ReactNode }) => (
    <ScreenFocusContext value={isInFront}>{children}</ScreenFocusContext>
  );
  const { result, rerender } = renderHook(useTuner, { wrapper, initialProps: { channelId: 'a' } });
  await advance(1000);
  act(() => result.current.tuner.zap(1));
  await advance(1000);

  const params = { channelId: 'a' };
  rerender(params);
  await advance(1000);
  expect(native.startedUrls).toEqual(['a', 'b', 'a']);

  isInFront = false;
  rerender(params);
  await advance(1000);
  expect([native.url, backOffice.countedIds]).toEqual([undefined, []]);
  isInFront = true;
  rerender(params);
  await advance(1000);
  expect(native.url).toBe('a');
});
