import type { Operator } from '../operator/startOperator';
import { HOUR_MS } from '../src/core/time';
import { watchChunkWork } from './chunkWork';
import { expect, test } from './journey';

const CHANNEL_COUNT = 300;
const CHANNELS_IN_A_CHUNK = 6;
/** About twice what a chunk has. */
const MOST_EVENTS_IN_A_TASK = 150;
/** Three timespans of each channel. */
const FULL_REFRESH = 3 * CHANNEL_COUNT;

const GUIDE = { service: 'catalogue', endpoint: 'getEPG' } as const;
/** The 61st channel: nothing but a full refresh asks for it, some chunks after the first. */
const FAR_CHUNK = { ...GUIDE, pathIncludes: 'channel-1001' };

test.use({ channelCount: CHANNEL_COUNT });

/** Each timespan of each channel counts once. The row of what is on now asks for minutes only. */
async function countDeliveredTimespans({ control }: Operator): Promise<number> {
  const delivered = (await control.fetchRequests(GUIDE)).flatMap(({ method, path, status }) => {
    const {
      stationIds = '',
      startTime = '',
      endTime = '',
    } = Object.fromEntries(new URLSearchParams(path.split('?')[1]));
    const isTimespan = Date.parse(endTime) - Date.parse(startTime) > HOUR_MS;
    return method === 'GET' && status === 200 && isTimespan ? stationIds.split(',').map((id) => id + startTime) : [];
  });
  return new Set(delivered).size;
}

test('the guide of 300 channels fills on a slow processor, and keys move the focus meanwhile', async ({
  viewer,
  page,
  operator,
}) => {
  test.slow();
  await page.addInitScript(watchChunkWork, CHANNELS_IN_A_CHUNK);
  await operator.control.cause({ kind: 'hang', ...FAR_CHUNK });
  await viewer.arriveAtHome();
  await expect.poll(() => operator.control.fetchRequests(FAR_CHUNK)).not.toEqual([]);

  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await page.evaluate(() => chunkWork.splice(0));
  await operator.control.clearTroubles();

  const isFull = async () => (await countDeliveredTimespans(operator)) >= FULL_REFRESH;
  const hasKeyCutIn = () => page.evaluate(() => chunkWork.some(({ keys }) => keys > 0));
  while (!(await hasKeyCutIn())) {
    expect(await isFull(), 'the guide is full, and every key has waited for the end of a chunk').toBe(false);
    await viewer.moveFocus('ArrowRight');
    await viewer.moveFocus('ArrowLeft');
  }
  await expect.poll(isFull, { timeout: 180_000 }).toBe(true);

  const chunks = await page.evaluate(() => chunkWork);
  for (const step of ['parsed', 'mapped'] as const) {
    const most = Math.max(...chunks.map((chunk) => chunk[step].mostInOneTask));
    expect(most, `events ${step} in one task, while keys wait`).toBeLessThan(MOST_EVENTS_IN_A_TASK);
  }
});

test('the guide waits for the home screen, and a chunk that fails leaves everything else alive', async ({
  viewer,
  page,
  operator,
}) => {
  const homePage = { service: 'cms', endpoint: 'getPage' } as const;
  await operator.control.cause({ kind: 'hang', ...homePage });
  await viewer.open();
  await viewer.signIn();
  await expect(page.getByTestId('screen_home')).toBeVisible();
  await page.waitForTimeout(2000);
  expect(await operator.control.fetchRequests(FAR_CHUNK)).toEqual([]);

  await operator.control.clearTroubles();
  await operator.control.cause({ kind: 'status', status: 500, times: 1, ...FAR_CHUNK });
  await viewer.expectHome();
  await expect
    .poll(() => countDeliveredTimespans(operator), { timeout: 60_000 })
    .toBe(FULL_REFRESH - CHANNELS_IN_A_CHUNK);
  await expect(page.getByTestId('screen_app_error').or(page.getByTestId('modal'))).toHaveCount(0);

  // What has arrived is in the cache: the programme is told although the guide is now out of reach.
  await operator.control.cause({ kind: 'status', status: 500, ...GUIDE });
  await viewer.moveFocus('ArrowRight');
  await viewer.press(viewer.focused);
  await expect(page.getByTestId('screen_zapper')).toContainText(/\d:\d\d.*\d:\d\d/);
  await viewer.expectPlaying();
});
