// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { ContentType } from '../../../model/media/mediaTypes';
import { advance, renderHook } from '../../../testing/render';
import type { PlaybackSteering } from './PlaybackSteering';
import { usePictureClicks } from './usePictureClicks';

it.each([
  { what: 'a click pauses a film at once', contentType: ContentType.VOD, clicks: 1, pauses: [1, 1] },
  { what: 'a click pauses a live channel', contentType: ContentType.LIVE, clicks: 1, pauses: [0, 1] },
  { what: 'a double click leaves a live channel alone', contentType: ContentType.LIVE, clicks: 2, pauses: [0, 0] },
])('$what', async ({ contentType, clicks, pauses }) => {
  vi.useFakeTimers();
  const togglePause = vi.fn();
  const steering = { getState: () => ({ contentType }), togglePause } as unknown as PlaybackSteering;
  const { result } = renderHook(() => usePictureClicks(steering));
  for (let click = 0; click < clicks; click++) result.current.onClick();
  if (clicks === 2) result.current.onDoubleClick();
  const atOnce = togglePause.mock.calls.length;
  await advance(1000);
  expect([atOnce, togglePause.mock.calls.length]).toEqual(pauses);
});
