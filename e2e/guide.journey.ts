import type { Operator } from '../operator/startOperator';
import { HOUR_MS } from '../src/core/time';
import { expect, test } from './journey';

const CHANNEL_COUNT = 300;
/** Of a refresh. Whoever looks at the guide asks for six at a time. */
const CHANNELS_IN_A_CHUNK = 48;
const PAUSE_BETWEEN_KEYS_MS = 1000;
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

declare global {
  /** For each request of a refresh, how long no key had come. */
  var restsMs: number[];
}

/** Runs in the page before its own scripts. */
function noteRests(leastChannels: number): void {
  globalThis.restsMs = [];
  let lastKeyMs = Number.NEGATIVE_INFINITY;
  const noteKey = () => {
    lastKeyMs = performance.now();
  };
  for (const name of ['keydown', 'keyup']) addEventListener(name, noteKey, true);
  const send = fetch;
  globalThis.fetch = (url, request) => {
    const channels = new URL(String(url), location.href).searchParams.get('stationIds')?.split(',') ?? [];
    if (channels.length >= leastChannels) restsMs.push(performance.now() - lastKeyMs);
    return send(url, request);
  };
}

// The browser hands over an answer in one piece, and a key that comes meanwhile waits for all of it.
test('the guide of 300 channels fills on a slow processor, between the keys that move the focus', async ({
  viewer,
  page,
  operator,
}) => {
  test.slow();
  await viewer.refreshGuideSoon();
  await page.addInitScript(noteRests, CHANNELS_IN_A_CHUNK);
  await operator.control.cause({ kind: 'hang', ...FAR_CHUNK });
  await viewer.arriveAtHome();
  await expect.poll(() => operator.control.fetchRequests(FAR_CHUNK), { timeout: 20_000 }).not.toEqual([]);

  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await operator.control.clearTroubles();
  while ((await countDeliveredTimespans(operator)) < FULL_REFRESH) {
    for (const key of ['ArrowRight', 'ArrowLeft'] as const) await viewer.moveFocus(key);
    await page.waitForTimeout(3 * PAUSE_BETWEEN_KEYS_MS);
  }
  const shortestMs = Math.min(...(await page.evaluate(() => restsMs)));
  expect(shortestMs, 'between a key and a request').toBeGreaterThanOrEqual(PAUSE_BETWEEN_KEYS_MS);
});

test('the guide waits for the home screen, and a chunk that fails leaves everything else alive', async ({
  viewer,
  page,
  operator,
}) => {
  const homePage = { service: 'cms', endpoint: 'getPage' } as const;
  await viewer.refreshGuideSoon();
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
    .toBeGreaterThanOrEqual(FULL_REFRESH - CHANNELS_IN_A_CHUNK);
  await expect(page.getByTestId('screen_app_error').or(page.getByTestId('modal'))).toHaveCount(0);

  // What has arrived is in the cache: the programme is told although the guide is now out of reach.
  await operator.control.cause({ kind: 'status', status: 500, ...GUIDE });
  await viewer.moveFocus('ArrowRight');
  await viewer.press(viewer.focused);
  await expect(page.getByTestId('screen_zapper')).toContainText(/\d:\d\d.*\d:\d\d/);
  await viewer.expectPlaying();
});
