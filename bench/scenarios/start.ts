/*
 * Measures cold starts of the client and two peers: the time to the first row, or to the banner,
 * and to the first paint. The same series runs three times: without delay, with 50 ms added to
 * each answer, and with a banner on the client's home. Each series starts its own operator and
 * servers, signs in to the client once, then lets the subjects take turns with a slowed processor.
 * A start counts only if the focus arrives on the expected tile and a key then gets its answer.
 */
import assert from 'node:assert/strict';
import { setTimeout as delay } from 'node:timers/promises';
import { DEMO_ACCOUNTS } from '../../operator/accounts';
import { startOperator } from '../../operator/startOperator';
import type { Middleware } from '../../scripts/applicationServer';
import { answerDeployOverride, answerFiles, serve } from '../../scripts/applicationServer';
import type { BareTab } from '../BareTab';
import { prepareBareTabs } from '../BareTab';
import type { Bench, Scenario } from '../Bench';
import { urlOf } from '../Bench';
import { takeTurns } from '../takeTurns';

const VISIT_MS = 10_000;

/** Runs in the page. */
function awaitFirstPaintMs(): Promise<number> {
  return new Promise((resolve) => {
    // `buffered` also delivers a paint that came before the observer, which matters because this
    // is asked at the end of a start.
    new PerformanceObserver((entries) => {
      for (const { startTime } of entries.getEntriesByName('first-contentful-paint')) resolve(startTime);
    }).observe({ type: 'paint', buffered: true });
  });
}

/** Runs in the page. */
async function focusField(testId: string): Promise<void> {
  const findField = () => document.querySelector<HTMLElement>(`[data-testid=${testId}] input`);
  // The form may not be drawn yet, so this looks again at every frame. It has no time limit of its
  // own.
  while (!findField()) await new Promise(requestAnimationFrame);
  findField()?.focus();
}

async function signIn(tab: BareTab): Promise<void> {
  for (const field of ['username', 'password'] as const) {
    await tab.evaluate(focusField, `input_${field}`);
    await tab.type(DEMO_ACCOUNTS.demo[field]);
  }
  await tab.press('Enter');
  await tab.takeMoves();
  // Nobody signs in to leave at once: by then the client has kept what its next start begins with.
  await delay(VISIT_MS);
}

export const coldStart: Scenario = async (bench) => {
  const atOnce = await measureStarts(bench, 0);
  // As from a server in the same country.
  const fromAfar = await measureStarts(bench, 50);
  const withBanner = await measureStarts(bench, 0, { hasHeroBannerAtHome: true });
  const firstRow = { scenario: '4 cold start, 6x: first row', unit: 'ms' };
  const firstRowFromAfar = { scenario: '4 the same, 50 ms an answer', unit: 'ms' };
  return [
    atOnce('firstRowMs', 'Norigin', { ...firstRow, target: 0.7 }),
    atOnce('firstRowMs', 'react-tv-space-navigation', firstRow),
    fromAfar('firstRowMs', 'Norigin', { ...firstRowFromAfar, target: 0.75 }),
    fromAfar('firstRowMs', 'react-tv-space-navigation', firstRowFromAfar),
    withBanner('firstRowMs', 'Norigin', { scenario: '4 the same with a hero banner: banner', unit: 'ms' }),
    atOnce('firstPaintMs', 'Norigin', { scenario: '5 cold start, 6x: first paint', unit: 'ms', target: 0.2 }),
  ];
};

/** Every answer takes `latencyMs` more: scripts, the wall of the peers, and all that the client asks its operator. */
async function measureStarts(
  { context, builds, wall }: Bench,
  latencyMs: number,
  { hasHeroBannerAtHome = false } = {},
) {
  const browser = context.browser();
  assert(browser);
  const [first, second] = wall.rows[0]?.tiles ?? [];

  // Stands first in both servers, so it holds back files as well. The operator isn't behind it and
  // gets the same latency as an option.
  const wait: Middleware = (_request, _response, next) => setTimeout(next, latencyMs);
  const operator = await startOperator({ latencyMs, hasHeroBannerAtHome });
  const client = await serve([wait, answerDeployOverride(operator), answerFiles(builds.client)]);
  const peers = await serve([wait, answerFiles(builds.peers)]);
  const urls = { client: client.url, peers: peers.url };
  try {
    const open = await prepareBareTabs(browser);
    // Has to come before the turns, because the client's starts must end on a tile and not on the
    // sign-in form. No slowdown is asked for, and no time is kept.
    await open({ url: urlOf('client', urls) }, signIn);
    return await takeTurns({ peers: ['Norigin', 'react-tv-space-navigation'], repeats: 5 }, (subject) =>
      open({ url: urlOf(subject, urls), slowdown: 6 }, async (tab) => {
        // Only the client has a banner, and there both the arrival and the move after the key must
        // carry the id `hero_tile`. In all other cases the key leads from the first tile of the
        // first row to the second.
        const isInBanner = hasHeroBannerAtHome && subject === 'client';
        const [arrival] = await tab.takeMoves();
        const goal = isInBanner ? 'hero_tile' : first?.testId;
        assert(arrival);
        assert.equal(arrival.testId, goal, 'The start must end on the first tile');
        // Norigin loses a key that comes right after its first frame.
        await tab.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)));
        await tab.press('ArrowRight');
        const next = isInBanner ? 'hero_tile' : second?.testId;
        assert.equal((await tab.takeMoves())[0]?.testId, next, 'A key must move the focus');
        return { firstRowMs: arrival.frameEndMs, firstPaintMs: await tab.evaluate(awaitFirstPaintMs) };
      }),
    );
  } finally {
    await Promise.all([client.close(), peers.close(), operator.close()]);
  }
}
