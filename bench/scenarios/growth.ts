import type { Scenario } from '../Bench';
import type { Tab } from '../Tab';
import { times } from '../Tab';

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

const ROUNDS = 25;
/** By then most hot code has been compiled, which takes heap too. A leak would go on at the same pace. */
const LATE_ROUNDS = 10;

async function browseAndWatch(tab: Tab): Promise<void> {
  for (const key of ROUTE) {
    await tab.press(key);
    await tab.take('moves');
  }
  await tab.press('Enter');
  await tab.take('pictures');
  await tab.press('Escape');
  // Not by a locator, whose machinery would move into the heap that is being measured.
  await tab.page.waitForFunction(
    () => !document.querySelector('[data-testid=screen_zapper]')?.checkVisibility({ opacityProperty: true }),
  );
  await tab.forget();
}

export const growth: Scenario = async (bench) => {
  const peer = 'react-tv-space-navigation';
  const compare = await bench.measure({ peers: [peer], repeats: 1, isSideBySide: true }, async (tab) => {
    const measureAfter = async (rounds: number) => {
      for (let round = 0; round < rounds; round++) await browseAndWatch(tab);
      await tab.settle();
      return tab.measureMemory();
    };
    await tab.settle();
    // The first round loads the player and fills the caches, which is no growth.
    const before = await measureAfter(1);
    const midway = await measureAfter(ROUNDS - LATE_ROUNDS);
    const after = await measureAfter(LATE_ROUNDS);
    return {
      ...after,
      heapGrowthKb: after.heapKb - before.heapKb,
      lateGrowthKb: after.heapKb - midway.heapKb,
      nodeGrowth: after.nodes - before.nodes,
    };
  });
  const use = `8 ${ROUNDS * ROUTE.length} moves, ${ROUNDS * 2} screens`;
  return [
    compare('heapGrowthKb', peer, { scenario: `${use}: heap growth`, unit: 'kB', target: 0.5, noise: 200 }),
    compare('lateGrowthKb', peer, {
      scenario: `8 of that, in the last ${LATE_ROUNDS * ROUTE.length} moves`,
      unit: 'kB',
      target: 0.5,
      noise: 200,
    }),
    compare('heapKb', peer, { scenario: `${use}: heap after`, unit: 'kB' }),
    compare('nodeGrowth', peer, { scenario: `${use}: DOM growth`, unit: 'nodes', target: 0.5, noise: 20 }),
    compare('nodes', peer, { scenario: `${use}: DOM after`, unit: 'nodes' }),
  ];
};
