import assert from 'node:assert/strict';
import type { Scenario } from '../Bench';

function awaitFirstPaintMs(): Promise<number> {
  return new Promise((resolve) => {
    new PerformanceObserver((entries) => {
      for (const { startTime } of entries.getEntriesByName('first-contentful-paint')) resolve(startTime);
    }).observe({ type: 'paint', buffered: true });
  });
}

export const coldStart: Scenario = async (bench) => {
  const [first, second] = bench.wall.rows[0]?.tiles ?? [];
  const compare = await bench.measure(
    { peers: ['Norigin', 'react-tv-space-navigation'], repeats: 5, slowdown: 6 },
    async (tab) => {
      const [arrival] = (await tab.take('moves')).moves;
      assert(arrival && arrival.testId === first?.testId, 'The start must end on the first tile');
      await tab.press('ArrowRight');
      await tab.page.waitForSelector(`[data-focused="true"][data-testid="${second?.testId}"]`);
      return { firstRowMs: arrival.frameEndMs, firstPaintMs: await tab.page.evaluate(awaitFirstPaintMs) };
    },
  );
  const firstRow = { scenario: '4 cold start, 6x: first row', unit: 'ms' };
  return [
    compare('firstRowMs', 'Norigin', { ...firstRow, target: 1 }),
    compare('firstRowMs', 'react-tv-space-navigation', firstRow),
    compare('firstPaintMs', 'Norigin', { scenario: '5 cold start, 6x: first paint', unit: 'ms', target: 0.4 }),
  ];
};
