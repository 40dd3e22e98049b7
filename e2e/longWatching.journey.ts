import { DEMO_ACCOUNTS } from '../operator/accounts';
import type { Holdings } from './holdings';
import { awaitWholeGuide, expectNoGrowth, setAsideHeldForAWhile, watchHoldings } from './holdings';
import { expect } from './journey';
import { FILM, test } from './playback/screen';

const WATCHED_S = 25;
const REST_MS = 4000;

/** Of what comes and goes by itself. One thing left behind by each film or each segment exceeds any of the counts. */
const TOLERANCES: Holdings = {
  timers: 3,
  openRequests: 1,
  domListeners: 8,
  emitterListeners: 8,
  domNodes: 15,
  heapKb: 200,
};

test('ten films in a row and a long look at a channel leave the page as it was', { tag: '@long' }, async ({
  viewer,
  watcher,
  page,
  operator,
}) => {
  test.setTimeout(300_000);
  const takeStock = await watchHoldings(page);
  // With a row of what was begun. For others it comes with the first film of which a busy machine plays a whole second.
  await viewer.refreshGuideSoon();
  await viewer.arriveAtHome(DEMO_ACCOUNTS.collector);
  await awaitWholeGuide(operator);
  const watchFilms = async (count: number) => {
    for (let film = 0; film < count; film++) {
      await watcher.open(FILM);
      await watcher.expectPlaying();
      await watcher.leave();
    }
  };
  let lastScriptAtMs = Date.now();
  page.on('request', (request) => {
    if (request.resourceType() === 'script') lastScriptAtMs = Date.now();
  });
  await watchFilms(3);
  // A busy machine takes a while for what the home screen has put off, such as the guide.
  await expect.poll(() => Date.now() - lastScriptAtMs, { timeout: 60_000 }).toBeGreaterThan(REST_MS);
  const afterSome = await takeStock();
  await watchFilms(5);
  const halfWay = await takeStock();
  await watchFilms(5);
  const afterAll = await takeStock();
  expectNoGrowth(afterSome, setAsideHeldForAWhile(afterSome, halfWay, afterAll), TOLERANCES);

  // The film lies in between once more if it was last left half-way.
  const channel = viewer.getRow('Live channels').locator('[data-focused="true"]');
  await expect(async () => {
    await page.keyboard.press('ArrowUp');
    await expect(channel).toBeVisible({ timeout: 3000 });
  }).toPass({ timeout: 20_000 });
  await viewer.press(channel);
  await viewer.expectPlaying();
  const video = page.getByTestId('screen_zapper').locator('video:visible');
  const readTimeS = () => video.evaluate((element: HTMLVideoElement) => element.currentTime);
  const watchOn = async () => {
    const startS = await readTimeS();
    await expect.poll(readTimeS, { timeout: 2000 * WATCHED_S }).toBeGreaterThan(startS + WATCHED_S);
  };
  // By then nothing follows the live edge any more but what is watched.
  await watchOn();
  const afterAWhile = await takeStock();
  await watchOn();
  expectNoGrowth(afterAWhile, await takeStock(), TOLERANCES);
});
