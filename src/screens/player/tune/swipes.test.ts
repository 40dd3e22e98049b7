/*
 * Checks how a quick run of swipes is thinned out on a mobile device, so that the channels in
 * between are never started.
 */
import { expect, it, vi } from 'vitest';
import { PlayerViews } from '../../../playback/PlayerViews';
import { setUpPlayback } from '../../../testing/playbackStage';
import { Tuner } from './Tuner';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isMobile: true }));

it('tunes the first of several swipes at once, and the last one a second after it', async () => {
  vi.useFakeTimers();
  const { native } = setUpPlayback();
  const tuner = new Tuner(PlayerViews.Zapper, { channelId: 'a' });
  tuner.start();
  await vi.advanceTimersByTimeAsync(5000);
  // The swipes come 300 ms apart, too close for the second's wait to run out. Four steps up and
  // one back make three from 'a', hence 'd'.
  for (let swipe = 0; swipe < 4; swipe++) {
    tuner.zap(1);
    await vi.advanceTimersByTimeAsync(300);
  }
  tuner.zap(-1);
  await vi.advanceTimersByTimeAsync(990);
  expect(native.startedUrls).toEqual(['a', 'b']);
  await vi.advanceTimersByTimeAsync(100);
  expect(native.startedUrls).toEqual(['a', 'b', 'd']);
});
