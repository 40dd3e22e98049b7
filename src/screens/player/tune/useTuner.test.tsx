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

it.each([
  ['soon after its picture', true, 50, 100],
  ['after a while without one', false, 990, 20],
])('draws another channel %s', async (_, hasPicture, tooSoonMs, restMs) => {
  vi.useFakeTimers();
  const { native } = setUpPlayback();
  native.onStart = (url) => native.report('ready', { url });
  const { result } = renderHook(useTuner, { initialProps: { channelId: 'a' } });
  await advance(1000);
  if (!hasPicture) native.onStart = undefined;
  act(() => result.current.tuner.zap(1));
  await advance(tooSoonMs);
  expect([native.url, result.current.channel?.id]).toEqual(['b', 'a']);
  await advance(restMs);
  expect([result.current.channel?.id, result.current.status.isReady ?? false]).toEqual(['b', hasPicture]);
});
