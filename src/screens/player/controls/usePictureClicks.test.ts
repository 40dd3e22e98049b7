// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { ContentType } from '../../../model/media/mediaTypes';
import { advance, renderHook } from '../../../testing/render';
import type { PlaybackSteering } from './PlaybackSteering';
import { usePictureClicks } from './usePictureClicks';

const { LIVE, VOD } = ContentType;

it.each([
  { what: 'a click pauses a film at once', contentType: VOD, pauses: [1, 1] },
  {
    what: 'the click that gives a film its sound does no more',
    contentType: VOD,
    status: { isSoundWithheld: true },
    pauses: [0, 0],
  },
  {
    what: 'a click beside a lock does nothing',
    contentType: LIVE,
    status: { block: { blocked: true } },
    pauses: [0, 0],
  },
  { what: 'a click pauses a live channel', contentType: LIVE, pauses: [0, 1] },
  { what: 'a double click leaves a live channel alone', contentType: LIVE, isDouble: true, pauses: [0, 0] },
])('$what', async ({ contentType, status = {}, isDouble, pauses }) => {
  vi.useFakeTimers();
  const togglePause = vi.fn();
  const steering = { getState: () => ({ contentType }), togglePause } as unknown as PlaybackSteering;
  const { result } = renderHook(() => usePictureClicks(steering, status));
  result.current.onClick();
  if (isDouble) {
    result.current.onClick();
    result.current.onDoubleClick();
  }
  const atOnce = togglePause.mock.calls.length;
  await advance(1000);
  expect([atOnce, togglePause.mock.calls.length]).toEqual(pauses);
});
