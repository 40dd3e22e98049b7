import type { Page } from '@playwright/test';
import type { Holdings } from './holdings';
import { awaitWholeGuide, expectNoGrowth, setAsideHeldForAWhile, watchHoldings } from './holdings';
import { expect, test } from './journey';

declare global {
  var startedStreams: Set<string>;
}

const ROUNDS = 20;

/** From the first channel back to it, over HLS, DASH and the protected one. A turn drops what was read ahead. */
const ROUND = ['Down', 'Down', 'Down', 'Down', 'Up', 'Up', 'Up', 'Up', 'Up', 'Down'];

/** Any faster, and the application would wait for the keys to rest. */
const ZAP_INTERVAL_MS = 410;

/**
 * The player's own timers and requests come and go, and a programme that ends changes the tiles under the picture. One
 * thing left behind in each round exceeds any of the counts. The heap gains about 40 kB without a leak, mostly the
 * engine's records of slow frames and the addresses that this journey notes.
 */
const TOLERANCES: Holdings = {
  timers: 3,
  openRequests: 1,
  domListeners: 10,
  emitterListeners: 10,
  domNodes: 15,
  heapKb: 150,
};

/** The last is the protected one. */
const CHANNEL_COUNT = 20;

test.use({ channelCount: CHANNEL_COUNT, collectsReports: true });

async function pressForStream(page: Page, key: string): Promise<void> {
  const before = await page.evaluate(() => startedStreams.size);
  await page.keyboard.press(key);
  await Promise.all([
    page.waitForFunction((count) => startedStreams.size > count, before, { polling: 50, timeout: 30_000 }),
    page.waitForTimeout(ZAP_INTERVAL_MS),
  ]);
}

// The longest of all. The file's name lets it start first, or the whole run would end by waiting for it.
test('after 200 zaps the page holds no more than after ten', { tag: '@long' }, async ({ viewer, page, operator }) => {
  test.setTimeout(600_000);
  // A second element has more to leave behind.
  operator.deployOverride.Playback = { HasTwoDecoders: true };
  const takeStock = await watchHoldings(page);
  await page.addInitScript(() => {
    window.startedStreams = new Set();
    addEventListener('playing', ({ target }) => startedStreams.add((target as HTMLVideoElement).currentSrc), true);
  });
  const zapRound = async () => {
    for (const [index, direction] of ROUND.entries()) {
      await pressForStream(page, `Arrow${direction}`);
      // Most zaps come while the next channel is still being read. Some find all of it at hand.
      if (index % 4 === 3) await page.waitForTimeout(400);
    }
  };
  const settle = async () => {
    await expect(page.getByTestId('channel_details')).toBeHidden();
    await viewer.expectPlaying();
    const spare = page.locator('video:not(:visible)');
    // By then it has let go of the channel that it had ready.
    await expect(spare).toHaveJSProperty('readyState', 0, { timeout: 30_000 });
    return { channel: await page.getByTestId('channel_name').textContent(), ...(await takeStock()) };
  };

  await viewer.refreshGuideSoon();
  await viewer.arriveAtHome();
  await awaitWholeGuide(operator, CHANNEL_COUNT);
  await pressForStream(page, 'Enter');
  await zapRound();
  const early = await settle();
  const zapHalf = async () => {
    for (let round = 0; round < ROUNDS / 2; round++) await zapRound();
    return settle();
  };
  const halfWay = await zapHalf();
  const late = await zapHalf();

  const counted = await operator.control.fetchRequests({ service: 'all', endpoint: 'sendConcurrencyControl' });
  expect(counted.filter(({ method }) => method !== 'OPTIONS').length).toBeGreaterThan(ROUNDS * ROUND.length);
  expect(halfWay.channel).toBe(early.channel);
  expect(late.channel).toBe(early.channel);
  expect(Math.min(early.timers, early.emitterListeners), 'the counters see something').toBeGreaterThan(0);
  expectNoGrowth(early, setAsideHeldForAWhile(early, halfWay, late), TOLERANCES);
});
