import assert from 'node:assert/strict';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Request } from 'playwright-core';
import type { Scenario } from '../Bench';
import { ZAPPED_CHANNELS } from '../channels';
import { median } from '../statistics';
import type { Key, Tab } from '../Tab';

/** Longer than a segment. */
const WATCH_MS = 2500;

/** Longer than a slide of the row. */
const KEY_REST_MS = 400;

/** Up through the channels, then to and fro: after a turn the client has read the wrong neighbour ahead. */
const STEPS = [1, 1, 1, 1, -1, 1, -1, 1];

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

  // The first that is being fetched, in the direction of zapping: the one after it may be read ahead.
  const ordered = key === 'ArrowDown' ? ZAPPED_CHANNELS.toReversed() : ZAPPED_CHANNELS;
  const playing = ordered.find(({ uid }) => urls.some((url) => url.includes(`/${uid}/video-`)));
  assert.equal(playing?.uid, channelId, 'The picture must be of the channel that was asked for');
  assert(keys[0] && pictures[0]);
  return pictures[0].shownMs - keys[0].pressedMs;
}

/** The home screen begins on the channel that was watched last, which is that of the tab before. */
async function moveToFirstTile(tab: Tab, testId: string): Promise<void> {
  const focusedTile = tab.page.locator(`[data-focused="true"][data-testid="${testId}"]`);
  for (const _ of ZAPPED_CHANNELS) {
    if ((await focusedTile.count()) > 0) return;
    await tab.press('ArrowLeft');
    await sleep(KEY_REST_MS);
  }
  throw new Error('The first channel never has the focus');
}

export const playAndZap: Scenario = async (bench) => {
  const firstTile = bench.wall.rows[0]?.tiles[0]?.testId ?? '';
  const compare = await bench.measure({ peers: ['hls.js', 'bare Shaka Player'], repeats: 3 }, async (tab, subject) => {
    await tab.settle();
    if (subject === 'client') {
      await moveToFirstTile(tab, firstTile);
      await tab.settle();
    }
    await tab.slowProcessor(6);
    await tab.slowNetwork(20, 30);
    let position = 0;
    const tune = (key: Key) => measureTuningMs(tab, key, ZAPPED_CHANNELS[position]?.uid ?? '');
    const playMs = await tune('Enter');
    const zapsMs: number[] = [];
    const turnsMs: number[] = [];
    for (const [index, step] of STEPS.entries()) {
      position += step;
      const timeMs = await tune(step > 0 ? 'ArrowUp' : 'ArrowDown');
      const isTurn = step !== (STEPS[index - 1] ?? step);
      if (ZAPPED_CHANNELS[position]?.format === 'hls') (isTurn ? turnsMs : zapsMs).push(timeMs);
    }
    return { playMs, zapMs: median(zapsMs), turnMs: median(turnsMs) };
  });
  const play = { scenario: '6 OK to first picture, 6x', unit: 'ms' };
  const zap = { scenario: '7 zap to first picture, 6x', unit: 'ms' };
  const turn = { scenario: '7 unforeseen zap to first picture, 6x', unit: 'ms' };
  return [
    compare('playMs', 'hls.js', { ...play, target: 0.7 }),
    compare('playMs', 'bare Shaka Player', play),
    compare('zapMs', 'hls.js', { ...zap, target: 0.5 }),
    compare('zapMs', 'bare Shaka Player', zap),
    compare('turnMs', 'hls.js', turn),
    compare('turnMs', 'bare Shaka Player', { ...turn, target: 0.65 }),
  ];
};
