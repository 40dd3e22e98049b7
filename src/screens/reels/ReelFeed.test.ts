import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { MediaObject } from '../../model/media/MediaObject';
import { BaseMetadata } from '../../model/media/metadata';
import { PreviewObject } from '../../model/media/PreviewObject';
import { ReelObject } from '../../model/media/ReelObject';
import { unlockedMedia } from '../../model/parental/UnlockedMedia';
import { pass, playable, setUpOnDemand } from '../../testing/onDemandStage';
import { registerPorts } from '../../ui/frame/ports';
import { ReelFeed } from './ReelFeed';

const LENGTH_S = 20;

const reelOf = (id: string) =>
  playable(new ReelObject({ id, name: id, metadata: new BaseMetadata(), preview: new PreviewObject(id) }));

async function open({ lockedId = '' } = {}) {
  const stage = setUpOnDemand({ durationS: LENGTH_S });
  const reels = ['a', 'b', 'c', 'd'].map(reelOf);
  for (const reel of reels) reel.isRestricted = () => reel.id === lockedId;
  const feed = new ReelFeed((index) => reels[index]);
  feed.start();
  await pass(500);
  return { ...stage, feed };
}

beforeEach(() => {
  vi.useFakeTimers();
  unlockedMedia.reset();
});
afterEach(() => void vi.useRealTimers());

it('plays only the last of those that are passed quickly, and that one again and again', async () => {
  const { native, feed, player } = await open();
  for (const index of [1, 2, 3]) feed.show(index);
  expect(feed.getState().status.isReady).toBeUndefined();
  await pass(500);
  expect([native.startedUrls, feed.getState().status.isReady]).toEqual([['a', 'd'], true]);
  await pass(1.5 * LENGTH_S * 1000);
  expect(player.getParameters()).toMatchObject({ playRate: 1, position: expect.closeTo(LENGTH_S / 2, -1) });
  expect([native.url, native.startedUrls.length]).toEqual(['d', 2]);
});

it('goes on where it was paused when the viewer comes back, and with the next reel from its start', async () => {
  const { feed, native, player } = await open();
  await pass(5000);
  await feed.press();
  await pass(100);
  expect(feed.getState().isPaused).toBe(true);
  feed.dispose();
  await pass(500);
  expect(native.url).toBeUndefined();
  feed.start();
  await pass(2000);
  expect([feed.getState().isPaused, player.getParameters().position]).toEqual([true, expect.closeTo(5, 0)]);
  feed.show(1);
  await pass(1000);
  expect([feed.getState().isPaused, native.url]).toEqual([false, 'b']);
  expect(player.getParameters().position).toBeLessThan(2);
});

it('plays a locked reel once the viewer has opened it, and not again after its lock has closed', async () => {
  const { feed, native } = await open({ lockedId: 'b' });
  feed.show(1);
  await pass(500);
  expect(native.url).toBeUndefined();
  const unlock = async (media: MediaObject) => {
    unlockedMedia.unlock(media);
    return true;
  };
  registerPorts({ unlock: async () => unlock });
  await feed.press();
  await pass(500);
  expect(native.url).toBe('b');
  unlockedMedia.reset();
  await pass(LENGTH_S * 1000);
  expect([native.url, feed.getState().status]).toEqual([undefined, {}]);
});
