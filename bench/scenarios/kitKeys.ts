/*
 * Measures how much main-thread work a held arrow key costs in each gallery story, on the gallery
 * page and on a plain DOM page. Both pages are served from one folder and opened in alternation,
 * three times for each story. A visit measures the first keys cold, warms the code up, then
 * measures again. The warm figure is judged against one frame, and both figures are set beside
 * plain DOM.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { answerFiles, serve } from '../../scripts/applicationServer';
import type { Scenario } from '../Bench';
import { buildKitPages } from '../builds';
import type { Tab } from '../Tab';
import type { Comparison } from '../table';
import { traceTasks } from '../traceTasks';

const FRAME_MS = 16.7;
const REPEATS = 3;
/** About what the engine takes to compile the code of a key, which until then it interprets. */
const WARMING_KEYS = 300;
const WARMING_INTERVAL_MS = 20;
/** Long enough for the rows that a list mounts when the keys rest. */
const REST_MS = 600;

/** The gallery's HeldKey stories: how many keys lead down, and how often the way is gone down and up again. */
const STORIES = {
  Buttons: { keys: 9, rounds: 4, intervalMs: 50 },
  List: { keys: 60, rounds: 1, intervalMs: 50 },
};

type Route = (typeof STORIES)['Buttons'];
type Work = Record<'coldMs' | 'warmMs', number>;

export const kitKeys: Scenario = async (bench) => {
  const folder = join(bench.folder, 'kit');
  const pages = await buildKitPages(folder);
  const server = await serve([answerFiles(folder)]);
  const comparisons: Comparison[] = [];
  try {
    for (const [story, route] of Object.entries(STORIES)) {
      const measure = (page: string) =>
        bench.open(`${server.url}/${page}?device=tv#group=HeldKey&story=${story}&bare`, (tab) =>
          measureWork(tab, route),
        );
      const [client, plain]: [Work[], Work[]] = [[], []];
      for (let repeat = 0; repeat < REPEATS; repeat++) {
        client.push(await measure(pages.gallery));
        plain.push(await measure(pages.plain));
      }
      const compare = (figure: keyof Work, what: string) => ({
        scenario: `10 held key, ${story}, 6x: ${what}`,
        unit: 'ms',
        client: client.map((work) => work[figure]),
        peerName: 'plain DOM',
        peer: plain.map((work) => work[figure]),
      });
      const warm = compare('warmMs', 'work a step');
      // The peer is a constant here, so target 1 asks that the work of a step fits into one frame:
      // a median of 10 ms gives 10 / 16.7, shown as 0.60.
      const frame = { ...warm, peerName: 'a frame', peer: [FRAME_MS], target: 1 };
      comparisons.push(frame, warm, compare('coldMs', 'of the first keys'));
    }
  } finally {
    await server.close();
  }
  return comparisons;
};

async function measureWork(tab: Tab, route: Route): Promise<Work> {
  await tab.page.waitForSelector('[data-focused]');
  await tab.settle();
  await tab.page.evaluate(() => probe.stopNoting());
  const coldMs = await measureStep(tab, route);
  // Takes back the slowdown that `measureStep` has set, so warming up is quick. The next
  // `measureStep` sets it again.
  await tab.slowProcessor(1);
  // Each round goes down and up, hence the halving: 9 keys need ceil(300 / 9 / 2) = 17 rounds,
  // which makes 306 keys, and 60 keys need 3 rounds, which makes 360.
  await hold(tab, { ...route, rounds: Math.ceil(WARMING_KEYS / route.keys / 2), intervalMs: WARMING_INTERVAL_MS });
  return { coldMs, warmMs: await measureStep(tab, route) };
}

async function hold(tab: Tab, { keys, rounds, intervalMs }: Route): Promise<void> {
  for (let round = 0; round < rounds; round++) {
    await tab.hold('ArrowDown', keys, intervalMs);
    await tab.hold('ArrowUp', keys, intervalMs);
  }
  await sleep(REST_MS);
}

/** Answers all of the main thread's work for each step that the focus took: a dropped key flatters nobody. */
async function measureStep(tab: Tab, route: Route): Promise<number> {
  const steps = await tab.page.evaluateHandle(() => {
    const counter = { count: 0 };
    // An element that gains the attribute had no old value, while one that loses it had one, so a
    // move from element to element counts once.
    const observer = new MutationObserver((records) => {
      counter.count += records.filter(({ oldValue }) => oldValue === null).length;
    });
    observer.observe(document, { subtree: true, attributeFilter: ['data-focused'], attributeOldValue: true });
    return { counter, observer };
  });
  await tab.slowProcessor(6);
  const tasksMs = await traceTasks(tab.page, () => hold(tab, route));
  const count = await steps.evaluate(({ counter, observer }) => {
    observer.disconnect();
    return counter.count;
  });
  // Down and up make 2 × keys × rounds presses, so at least a quarter of them must have moved the
  // focus: for Buttons, 18 of 72. This also keeps a count of zero out of the division.
  assert(count >= (route.keys * route.rounds) / 2, `The focus must follow the key, but took ${count} steps`);
  return tasksMs.reduce((sum, taskMs) => sum + taskMs) / count;
}
