/*
 * Holds an arrow key down in the client's guide and in Planby's, once for each direction, and
 * compares latency, work and dropped keys. The client's page is built and served here, while the
 * peer's comes from the bench. takeTurns opens the subjects and has hold measure each of them, and
 * the names of the figures that hold returns are those that compare asks for.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { answerFiles, serve } from '../../scripts/applicationServer';
import type { Scenario } from '../Bench';
import { buildKitPages } from '../builds';
import { keyLatencies } from '../keyLatencies';
import { percentile } from '../statistics';
import type { Key, Tab } from '../Tab';
import { takeTurns } from '../takeTurns';

const HELD_KEYS = 30;
const REST_MS = 2000;
/** Not slowed any more, for a peer that has fallen behind by more than that. */
const CATCH_UP_MS = 2000;
/**
 * The targets apply to the latency alone. Work and dropped keys are reported without one.
 */
const DIRECTIONS: readonly { readonly key: Key; readonly target: number }[] = [
  { key: 'ArrowRight', target: 0.3 },
  { key: 'ArrowDown', target: 0.18 },
];

/** The gallery's guide: the same channels and programmes as the peer has, and no operator. */
export const guideKeys: Scenario = async (bench) => {
  const folder = join(bench.folder, 'guideKeys');
  const { gallery } = await buildKitPages(folder);
  const server = await serve([answerFiles(folder)]);
  const url = `${server.url}/${gallery}?device=tv#group=Guide&story=Default&bare`;
  try {
    const comparisons = [];
    for (const { key, target } of DIRECTIONS) {
      const compare = await takeTurns({ peers: ['Planby'], repeats: 3 }, (subject) =>
        bench.open(subject === 'client' ? url : bench.urlOf(subject), (tab) => hold(tab, key)),
      );
      // Cuts off "Arrow", so ArrowRight reads as "Right".
      const scenario = `3 guide, ${key.slice(5)} held, 12x`;
      comparisons.push(
        compare('latencyMs', 'Planby', { scenario: `${scenario}: p95 latency`, unit: 'ms', target }),
        compare('taskMs', 'Planby', { scenario: `${scenario}: work a key`, unit: 'ms' }),
        compare('dropped', 'Planby', { scenario: `${scenario}: dropped of ${HELD_KEYS}`, unit: 'keys' }),
      );
    }
    return comparisons;
  } finally {
    await server.close();
  }
};

async function hold(tab: Tab, key: Key) {
  // Without a focus the first keys would have nothing to move.
  await tab.page.waitForSelector('[data-focused]');
  await tab.settle();
  await tab.slowProcessor(12);
  // The rest is part of the measured time, so work that a page puts off until the key is released
  // counts too.
  const taskMs = await tab.measureTaskMs(() => tab.hold(key, HELD_KEYS, 50).then(() => sleep(REST_MS)));
  await tab.slowProcessor(1);
  await sleep(CATCH_UP_MS);
  const { keys, moves } = await tab.take('moves');
  // The client moves at most once a frame. The peer names its focused programme by the keys that it has handled.
  const frames = moves.map(({ testId, ...frame }, index) => ({
    ...frame,
    steps: Number(/^tile_(\d+)$/.exec(testId)?.[1] ?? index + 1),
  }));
  // The steps of a frame say how many of the keys it has answered. A peer whose second frame shows
  // tile_4 has answered four keys with two frames. The client's ids don't have that form, so its
  // second frame counts as two.
  const { latenciesMs, dropped } = keyLatencies(keys, frames);
  assert.equal(keys.length, HELD_KEYS, 'Each key must reach the page');
  // At least 15 latencies for 30 keys, or the percentile would rest on too few frames.
  assert(dropped >= 0 && latenciesMs.length >= HELD_KEYS / 2, 'The focus must follow the key');
  // Shared out over the keys pressed, not the moves shown. A page that skips keys gets by with
  // less work, so this figure needs the dropped ones beside it.
  return { latencyMs: percentile(latenciesMs, 95), taskMs: taskMs / HELD_KEYS, dropped };
}
