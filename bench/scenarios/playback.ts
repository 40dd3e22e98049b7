/*
 * Measures how long a key takes to bring up a channel's picture: by OK on a tile, by zapping, by
 * turning back, and by typing a number. The client and two peers take turns, each in a tab with
 * processor and network slowed, and their times are reduced to medians. Each time comes from one
 * method that also checks that the picture moves and that segments of the expected channel are
 * fetched, so a fast but wrong picture fails the run. In its turn the client is opened once more,
 * with the setting for two decoders.
 */
import assert from 'node:assert/strict';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Request } from 'playwright-core';
import type { Scenario } from '../Bench';
import { ZAPPED_CHANNELS } from '../channels';
import { median } from '../statistics';
import type { Key, Tab } from '../Tab';
import type { Subject } from '../takeTurns';
import { takeTurns } from '../takeTurns';

/** Longer than a segment. */
const WATCH_MS = 2500;

/** Longer than a slide of the row. */
const KEY_REST_MS = 400;

/** Up through the channels, then to and fro: after a turn the client has the likelier neighbour ready in vain. */
const STEPS = [1, 1, 1, 1, -1, 1, -1, 1];

/** None is the neighbour of the one before. All are HLS. */
const TYPED_NUMBERS = [1, 3, 5];
/** Between the digit and OK. */
const TYPING_MS = 300;

/** Presses `key`, and watches what follows for long enough to be sure that it is `channelId`, and moving. */
async function measureTuningMs(tab: Tab, key: Key, channelId: string): Promise<number> {
  await tab.forget();
  await tab.press(key);
  const { keys, pictures } = await tab.take('pictures');

  const urls: string[] = [];
  const noteUrl = (request: Request) => urls.push(request.url());
  // Of several elements, only the one that is watched can be seen.
  const readTimeS = () =>
    tab.page.evaluate(() => {
      const videos = [...document.querySelectorAll('video')];
      return videos.find((video) => video.checkVisibility({ visibilityProperty: true }))?.currentTime ?? Number.NaN;
    });
  // Listening begins only after the picture was taken, so what counts is what the channel goes on
  // to fetch, not what was loaded ahead.
  tab.page.on('request', noteUrl);
  const startS = await readTimeS();
  await sleep(WATCH_MS);
  // Without a visible video `readTimeS` gives NaN, and a comparison with NaN is false, so that
  // case fails here too. Otherwise 2.5 s of watching must advance the picture by more than 0.5 s.
  assert((await readTimeS()) - startS > 0.5, `The picture of ${channelId} must move`);
  tab.page.off('request', noteUrl);

  const isFetched = urls.some((url) => url.includes(`/${channelId}/video-`));
  assert(isFetched, 'The picture must go on from segments of the channel that was asked for');
  assert(keys[0] && pictures[0]);
  return pictures[0].shownMs - keys[0].pressedMs;
}

/** The home screen begins on the channel that was watched last, which is that of the tab before. */
async function moveToFirstTile(tab: Tab, testId: string): Promise<void> {
  const focusedTile = tab.page.locator(`[data-focused="true"][data-testid="${testId}"]`);
  // Bounds the search: at most one press to the left for each channel.
  for (const _ of ZAPPED_CHANNELS) {
    if ((await focusedTile.count()) > 0) return;
    await tab.press('ArrowLeft');
    await sleep(KEY_REST_MS);
  }
  throw new Error('The first channel never has the focus');
}

async function tuneThrough(tab: Tab, steps: readonly number[]) {
  // The index that the keys should have reached, from which the expected channel is looked up.
  // `STEPS` leads from 0 to 1, 2, 3, 4, 3, 4, 3, 4.
  let position = 0;
  const tune = (key: Key) => measureTuningMs(tab, key, ZAPPED_CHANNELS[position]?.uid ?? '');
  const playMs = await tune('Enter');
  const zapsMs: number[] = [];
  const turnsMs: number[] = [];
  for (const [index, step] of steps.entries()) {
    position += step;
    const timeMs = await tune(step > 0 ? 'ArrowUp' : 'ArrowDown');
    // A turn goes against the step before. The first step has none before it and counts as a zap,
    // so `STEPS` gives four zaps, then four turns.
    const isTurn = step !== (steps[index - 1] ?? step);
    // Channels of another format are tuned to, since the way leads through them, but their times
    // are left out.
    if (ZAPPED_CHANNELS[position]?.format === 'hls') (isTurn ? turnsMs : zapsMs).push(timeMs);
  }
  return { playMs, zapsMs, turnsMs };
}

export const playAndZap: Scenario = async (bench) => {
  const firstTile = bench.wall.rows[0]?.tiles[0]?.testId ?? '';

  const open = <Result>(subject: Subject, act: (tab: Tab) => Promise<Result>) =>
    bench.open(bench.urlOf(subject), async (tab) => {
      await tab.settle();
      if (subject === 'client') {
        await moveToFirstTile(tab, firstTile);
        await tab.settle();
      }
      await tab.slowProcessor(6);
      await tab.slowNetwork(20, 30);
      return act(tab);
    });

  const measureWithTwoDecoders = async () => {
    // The settings belong to the shared bench, so this has to be undone even when tuning fails, or
    // later tabs would run with it.
    Object.assign(bench.settings, { Playback: { HasTwoDecoders: true } });
    try {
      return median((await open('client', (tab) => tuneThrough(tab, STEPS.slice(0, 4)))).zapsMs);
    } finally {
      Object.assign(bench.settings, { Playback: undefined });
    }
  };

  const compare = await takeTurns({ peers: ['hls.js', 'bare Shaka Player'], repeats: 3 }, async (subject) => {
    const figures = await open(subject, async (tab) => {
      const { playMs, zapsMs, turnsMs } = await tuneThrough(tab, STEPS);
      const typedMs: number[] = [];
      for (const number of TYPED_NUMBERS) {
        await tab.press(`${number}`);
        await sleep(TYPING_MS);
        // Typed numbers start at 1 and the list at 0: number 3 is the entry at index 2.
        typedMs.push(await measureTuningMs(tab, 'Enter', ZAPPED_CHANNELS[number - 1]?.uid ?? ''));
      }
      return { playMs, zapMs: median(zapsMs), turnMs: median(turnsMs), typedMs: median(typedMs) };
    });
    // The peers aren't measured with two decoders. Their plain zap time fills the figure, so that
    // `pairMs` has something to be compared with.
    return { ...figures, pairMs: subject === 'client' ? await measureWithTwoDecoders() : figures.zapMs };
  });

  const line = (scenario: string) => ({ scenario, unit: 'ms' });
  const play = line('6 OK to first picture, 6x');
  const zap = line('7 zap to first picture, 6x');
  const pair = line('7 the same with two decoders');
  const turn = line('7 zap to the other neighbour, 6x');
  const typed = line('7 channel by its number, 6x');
  return [
    compare('playMs', 'hls.js', { ...play, target: 0.7 }),
    compare('playMs', 'bare Shaka Player', play),
    compare('zapMs', 'hls.js', { ...zap, target: 0.5 }),
    compare('zapMs', 'bare Shaka Player', zap),
    compare('pairMs', 'hls.js', { ...pair, target: 0.25 }),
    compare('turnMs', 'hls.js', turn),
    compare('turnMs', 'bare Shaka Player', { ...turn, target: 0.6 }),
    compare('typedMs', 'bare Shaka Player', { ...typed, target: 0.7 }),
  ];
};
