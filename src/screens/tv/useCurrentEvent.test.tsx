// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { EventObject } from '../../model/media/EventObject';
import { setUpPlayback } from '../../testing/playbackStage';
import { advance, renderHook } from '../../testing/render';
import { useCurrentEvent } from './useCurrentEvent';

it('shows no programme of the channel before, however late the guide answers', async () => {
  vi.useFakeTimers();
  const { channels } = setUpPlayback();
  mw.catalog.getCurrentEvent = async ({ id }) => {
    await delay(id === 'a' ? 3000 : 10);
    return new EventObject(`on ${id}`, '', undefined, new Date(Date.now() - 1000), new Date(Date.now() + 60_000), id);
  };
  const { result, rerender } = renderHook(useCurrentEvent, { initialProps: channels[0] });
  await advance(100);
  rerender(channels[1]);
  expect(result.current).toBeUndefined();
  await advance(100);
  expect(result.current?.id).toBe('on b');
  await advance(5000);
  expect(result.current?.id).toBe('on b');
});
