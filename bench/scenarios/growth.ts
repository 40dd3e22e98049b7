/*
 * Checks the client's memory in two ways. The first browses and watches for many rounds, then for
 * as many again, and reports what the second half has added in heap and DOM nodes. The second
 * opens the home screen with line-ups of different sizes, watches one channel and holds the heap
 * against a limit. Both go through openHome, which gives each measurement its own operator, server
 * and browser context, so that nothing is carried over from one to the next.
 */
import assert from 'node:assert/strict';
import type { Browser } from 'playwright-core';
import { chromium } from 'playwright-core';
import { awaitWholeGuide } from '../../e2e/holdings';
import { makeGuideSoon } from '../../e2e/viewer';
import { DEMO_ACCOUNTS } from '../../operator/accounts';
import { startOperator } from '../../operator/startOperator';
import { answerDeployOverride, answerFiles, serve } from '../../scripts/applicationServer';
import { provideChromiumOrExit } from '../../scripts/chromium';
import type { Scenario } from '../Bench';
import { urlOf } from '../Bench';
import { PROBE_SCRIPT } from '../probe';
import { Tab, times } from '../Tab';
import type { Comparison } from '../table';

/** 80 moves that end where they began. */
const ROUTE = [
  ...times(20, 'ArrowRight'),
  ...times(20, 'ArrowLeft'),
  ...times(2, 'ArrowDown'),
  ...times(12, 'ArrowRight'),
  ...times(12, 'ArrowLeft'),
  ...times(6, 'ArrowDown'),
  ...times(8, 'ArrowUp'),
];

/**
 * With 80 moves a round, 2000 moves lie between the two measurements.
 */
const ROUNDS = 25;

/** Code that gets hot is compiled, which takes heap too and would hide a small leak. */
const WITHOUT_COMPILERS = '--js-flags=--no-maglev,--no-turbofan,--no-sparkplug';

const LINE_UPS = [
  { channelCount: 60, limitMb: 15 },
  { channelCount: 300, limitMb: 22 },
];

/**
 * Needs the focus on a tile that plays something when entered. Escape waits for the picture, so
 * that the player has really been at work before it is left.
 */
async function watchAndReturn(tab: Tab): Promise<void> {
  await tab.press('Enter');
  await tab.take('pictures');
  await tab.press('Escape');
  // The player may stay in the document and merely be transparent, so opacity counts as well. If
  // the element is gone, that will do too.
  await tab.waitUntil(
    () => !document.querySelector('[data-testid=screen_zapper]')?.checkVisibility({ opacityProperty: true }),
  );
  await tab.forget();
}

/**
 * As the route ends where it began, Enter plays the same tile in every round, and the next round
 * starts from there.
 */
async function browseAndWatch(tab: Tab): Promise<void> {
  for (const key of ROUTE) {
    await tab.press(key);
    // Holds the next key back until the probe has reported on this one, so that the moves are
    // drawn singly.
    await tab.take('moves');
  }
  await watchAndReturn(tab);
}

async function signIn(tab: Tab): Promise<void> {
  const { username, password } = DEMO_ACCOUNTS.demo;
  await tab.waitUntil(() => document.querySelector('[data-testid=input_password] input') !== null);
  for (const [field, text] of Object.entries({ username, password })) {
    // The function runs in the page and can't see the variables out here, so the field's name is
    // handed over as an argument.
    await tab.page.evaluate((name) => {
      document.querySelector<HTMLElement>(`[data-testid=input_${name}] input`)?.focus();
    }, field);
    // Inserting text sends no keydown, so the probe notes no keys for it.
    await tab.page.keyboard.insertText(text);
  }
  await tab.press('Enter');
}

/** On a device that has just been signed in. */
async function openHome<Result>(
  { browser, build, channelCount }: { browser: Browser; build: string; channelCount?: number },
  act: (tab: Tab) => Promise<Result>,
): Promise<Result> {
  const operator = await startOperator({ channelCount, hasHeroBannerAtHome: false });
  const client = await serve([answerDeployOverride(operator), answerFiles(build)]);
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  try {
    // Init scripts only reach documents that load after they were added, so both come before the
    // tab opens the client.
    await context.addInitScript(PROBE_SCRIPT);
    await context.addInitScript(makeGuideSoon);
    return await Tab.use(context, urlOf('client', { client: client.url, peers: '' }), async (tab) => {
      await signIn(tab);
      // The first focus that can be seen on the home screen counts as a move, so this waits for
      // the sign-in to get there.
      await tab.take('moves');
      // The guide arrives in the background. Measured earlier, the heap would depend on how much
      // of it had come.
      await awaitWholeGuide(operator, channelCount);
      await tab.settle();
      return act(tab);
    });
  } finally {
    await context.close();
    await Promise.all([client.close(), operator.close()]);
  }
}

async function measureGrowth(build: string): Promise<Comparison[]> {
  const executablePath = provideChromiumOrExit({ prefersShell: false });
  // The flags hold for a whole browser process, so this can't share the browser of the bench.
  const browser = await chromium.launch({ executablePath, args: [WITHOUT_COMPILERS] });
  try {
    const [before, after] = await openHome({ browser, build }, async (tab) => {
      const measureAfterRounds = async () => {
        for (let round = 0; round < ROUNDS; round++) await browseAndWatch(tab);
        await tab.settle();
        return tab.measureMemory();
      };
      // The elements are evaluated in order, so the second starts when the first is done. The
      // first pays for what is loaded or cached once, and only the difference is reported.
      return [await measureAfterRounds(), await measureAfterRounds()];
    });
    const use = `8 ${ROUNDS * ROUTE.length} more moves, ${ROUNDS * 2} screens`;
    const none = { peerName: 'none', peer: [0], target: 0 };
    return [
      { scenario: `${use}: heap growth`, unit: 'kB', client: [after.heapKb - before.heapKb], ...none, noise: 200 },
      { scenario: `${use}: DOM growth`, unit: 'nodes', client: [after.nodes - before.nodes], ...none, noise: 20 },
    ];
  } finally {
    await browser.close();
  }
}

export const growth: Scenario = async ({ context, builds }) => {
  // Playwright answers null for a persistent context, which has no browser to open further
  // contexts in.
  const browser = context.browser();
  assert(browser);
  const comparisons = await measureGrowth(builds.client);
  for (const { channelCount, limitMb } of LINE_UPS) {
    const { heapKb } = await openHome({ browser, build: builds.client, channelCount }, async (tab) => {
      // One visit to the player comes first, so that the heap includes what it leaves behind.
      await watchAndReturn(tab);
      await tab.settle();
      return tab.measureMemory();
    });
    // A heap of 14,200 kB is reported as 14.2 MB, beside a limit of 15 for 60 channels.
    const scenario = `8 ${channelCount} channels, one watched: heap`;
    comparisons.push({
      scenario,
      unit: 'MB',
      client: [heapKb / 1000],
      peerName: 'the limit',
      peer: [limitMb],
      target: 1,
    });
  }
  return comparisons;
};
