// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import type { Player } from '../../../playback/Player';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { modalStack } from '../../../ui/kit/modal/portals/ModalStack';
import { BingeWatchingState } from './BingeWatchingState';
import { useBingeControls } from './useBingeControls';

it('offers nothing more once a popup has opened, but one from before the episode changes nothing', () => {
  bindFakeMiddleware({ players: { main: new EventEmitter() as unknown as Player } });
  const openPopup = () => modalStack.allocate(0, true);
  const earlier = openPopup();
  const episode = numberedEpisode(1, 1);
  const { result } = renderHook(() => useBingeControls(episode).bingeState);
  act(() => modalStack.release(earlier));
  expect(result.current).toBe(BingeWatchingState.WaitingForEpisodeEnd);
  act(() => {
    openPopup();
  });
  expect(result.current).toBe(BingeWatchingState.Cancelled);
});
