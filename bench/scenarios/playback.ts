import assert from 'node:assert/strict';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Request } from 'playwright-core';
import type { Scenario } from '../Bench';
import { ZAPPED_CHANNELS } from '../channels';
import { median } from '../statistics';
import type { Key, Tab } from '../Tab';

/** Longer than a segment. */
const WATCH_MS = 2500;

/** Presses `key`, and watches what follows for long enough to be sure that it is `channelId`, and moving. */
async function measureTuningMs(tab: Tab, key: Key, channelId: string): Promise<number> {
  await tab.press(key);
  const { keys, pictures } = await tab.take('pictures');

  const urls: string[] = [];
  const noteUrl = (request: Request) => urls.push(request.url());
  const readTimeS = () => tab.page.evaluate(() => document.querySelector('video')?.currentTime ?? Number.NaN);
  tab.page.on('request', noteUrl);
  const startS = await readTimeS();
  await sleep(WATCH_MS);
  assert((await readTimeS()) - startS > 0.5, `The picture of ${channelId} must move`);
  tab.page.off('request', noteUrl);

  // The first of the line-up that is being fetched: the one after it may be read ahead.
  const playing = ZAPPED_CHANNELS.find(({ uid }) => urls.some((url) => url.includes(`/${uid}/video-`)));
  assert.equal(playing?.uid, channelId, 'The picture must be of the channel that was asked for');
  assert(keys[0] && pictures[0]);
  return pictures[0].shownMs - keys[0].pressedMs;
}

export const playAndZap: Scenario = async (bench) => {
  const compare = await bench.measure({ peers: ['hls.js'], repeats: 3 }, async (tab) => {
    await tab.settle();
    await tab.slowProcessor(6);
    await tab.slowNetwork(20, 30);
    const hlsTimesMs: number[] = [];
    for (const [index, { uid, format }] of ZAPPED_CHANNELS.entries()) {
      const timeMs = await measureTuningMs(tab, index === 0 ? 'Enter' : 'ArrowUp', uid);
      if (format === 'hls') hlsTimesMs.push(timeMs);
    }
    const [playMs = Number.NaN, ...zapsMs] = hlsTimesMs;
    return { playMs, zapMs: median(zapsMs) };
  });
  return [
    compare('playMs', 'hls.js', { scenario: '6 OK to first picture, 6x', unit: 'ms', target: 0.9 }),
    compare('zapMs', 'hls.js', { scenario: '7 zap to first picture, 6x', unit: 'ms', target: 0.3 }),
  ];
};
