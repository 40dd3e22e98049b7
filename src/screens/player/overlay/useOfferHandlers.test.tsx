// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { registerPorts } from '../../../ui/frame/ports';
import { BingeWatchingState } from '../series/BingeWatchingState';
import { useOfferHandlers } from './useOfferHandlers';

const { Cancelled, SkipEpisode } = BingeWatchingState;

it.each([
  { isWatched: true, hasEnded: true, plays: 1, offered: [] },
  { isWatched: false, hasEnded: true, plays: 0, offered: [SkipEpisode] },
  { isWatched: false, hasEnded: false, plays: 0, offered: [] },
])('goes on after a purchase: $isWatched, at the end of the picture: $hasEnded', async (row) => {
  const { isWatched, hasEnded, plays, offered } = row;
  bindFakeMiddleware({ catalog: { updateMedia: async () => {} } });
  registerPorts({
    buy: async () => async (_media, _wish, watch) => {
      if (isWatched) watch?.();
      return true;
    },
  });
  const nextEpisode = numberedEpisode(1, 2);
  const startPlayback = vi.fn(async () => {});
  const bingeControls = {
    // The dialog has ended the offer.
    bingeState: Cancelled,
    ...{ bingeActive: false, isEpisode: true, nextEpisode },
    setBingeState: vi.fn(),
    refreshNextEpisode: vi.fn(async () => {}),
  };
  const overlay = { contentLocation: '', hasEnded, bingeControls, startPlayback };
  const { result } = renderHook(() => useOfferHandlers({ ...overlay, hidePlayerOverlay() {}, onBack() {} }));
  await act(async () => result.current.onBuyPress(nextEpisode));
  await vi.waitFor(() => expect(bingeControls.refreshNextEpisode).toHaveBeenCalledOnce());
  expect(startPlayback).toHaveBeenCalledTimes(plays);
  expect(bingeControls.setBingeState.mock.calls.flat()).toEqual(offered);
});
