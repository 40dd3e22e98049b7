/*
 * Measures how fast the focus follows the keys on the home wall, for the client and its peers:
 * first with separate presses along a route, then with one key held down. Both scenarios let the
 * page settle, slow the processor, send the keys and then take what the probe has noted.
 * keyLatencies matches the keys with the frames by the steps that each frame stands for. The
 * figures that a run returns are then compared peer by peer under their names.
 */
import assert from 'node:assert/strict';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Scenario } from '../Bench';
import { keyLatencies } from '../keyLatencies';
import { median, percentile } from '../statistics';
import type { Key } from '../Tab';
import { times } from '../Tab';

/**
 * Twenty keys that stay within three rows. Each of them must find a tile to go to, as a key at an
 * edge moves nothing and fails the count below.
 */
const ROUTE: readonly Key[] = [
  ...times(8, 'ArrowRight'),
  'ArrowDown',
  ...times(4, 'ArrowRight'),
  'ArrowDown',
  ...times(4, 'ArrowRight'),
  ...times(2, 'ArrowUp'),
];

const HELD_KEYS = 40;

/** Long enough for the last slide, and for work that a page puts off until the keys rest. */
const REST_MS = 700;

export const singlePresses: Scenario = async (bench) => {
  const compare = await bench.measure({ peers: ['Norigin', 'plain DOM'], repeats: 3 }, async (tab) => {
    await tab.settle();
    // Slowed only once the page has settled, so that loading neither takes longer nor reaches into
    // the measurement.
    await tab.slowProcessor(6);
    // The rest lies within the measured time, so that late work is charged to the keys that caused
    // it.
    const taskMs = await tab.measureTaskMs(() => tab.pressEach(ROUTE, 250).then(() => sleep(REST_MS)));
    const { keys, moves } = await tab.take('moves');
    assert.equal(moves.length, ROUTE.length, 'Each key must be shown as one move of the focus');
    // There are as many moves as keys, so the third move answers the third key and has three
    // steps.
    const frames = moves.map((move, index) => ({ ...move, steps: index + 1 }));
    return { taskMs: taskMs / ROUTE.length, latencyMs: median(keyLatencies(keys, frames).latenciesMs) };
  });
  const work = { scenario: '1 single presses, 6x: work a key', unit: 'ms' };
  const latency = { scenario: '1 single presses, 6x: latency', unit: 'ms' };
  return [
    compare('taskMs', 'Norigin', { ...work, target: 0.65 }),
    compare('taskMs', 'plain DOM', { ...work, target: 1.1 }),
    compare('latencyMs', 'Norigin', latency),
    compare('latencyMs', 'plain DOM', latency),
  ];
};

export const heldKey: Scenario = async (bench) => {
  // A tile's place in the row is also its distance from the first tile, where the focus starts.
  const firstRow = bench.wall.rows[0]?.tiles.map(({ testId }) => testId) ?? [];
  // Forty steps need 41 tiles. With 40 the focus would reach the edge after 39, and the last key
  // would move nothing.
  assert(firstRow.length > HELD_KEYS, 'The first row is too short for a held key');
  const libraries = ['Norigin', 'react-tv-space-navigation'] as const;

  const compare = await bench.measure({ peers: [...libraries, 'plain DOM'], repeats: 3 }, async (tab) => {
    await tab.settle();
    await tab.slowProcessor(12);
    const taskMs = await tab.measureTaskMs(() => tab.hold('ArrowRight', HELD_KEYS, 50).then(() => sleep(REST_MS)));
    const { keys, moves } = await tab.take('moves');
    // Under load one frame may answer several keys. If the focus goes from the tile at index 3 to
    // the one at 5, that frame stands for five steps, and counting the frames would fall short.
    const frames = moves.map((move) => ({ ...move, steps: firstRow.indexOf(move.testId) }));
    const { latenciesMs, dropped } = keyLatencies(keys, frames);
    assert.equal(keys.length, HELD_KEYS, 'Each key must reach the page');
    // At least 36 latencies for 40 keys. A page that stops following halfway would otherwise be
    // judged by its good start.
    assert(dropped >= 0 && latenciesMs.length >= 0.9 * HELD_KEYS, 'The focus must follow the key to the end');
    // The median tells how the key feels as a rule, and the 95th percentile how bad its worst
    // moments are.
    return {
      taskMs: taskMs / HELD_KEYS,
      medianMs: median(latenciesMs),
      latencyMs: percentile(latenciesMs, 95),
      dropped,
    };
  });
  const work = { scenario: '2 held key, 12x: work a key', unit: 'ms' };
  const usual = { scenario: '2 held key, 12x: median latency', unit: 'ms' };
  // That is the first frame alone.
  const latency = { scenario: '2 held key, 12x: p95 latency', unit: 'ms' };
  const dropped = { scenario: `2 held key, 12x: dropped of ${HELD_KEYS}`, unit: 'keys' };
  // Only the libraries are compared by dropped keys. The plain DOM page serves as the measure for
  // work and latency.
  return [
    compare('taskMs', 'plain DOM', { ...work, target: 0.9 }),
    compare('medianMs', 'plain DOM', { ...usual, target: 0.7 }),
    compare('latencyMs', 'Norigin', latency),
    compare('latencyMs', 'react-tv-space-navigation', { ...latency, target: 0.6 }),
    compare('latencyMs', 'plain DOM', { ...latency, target: 1.3 }),
    ...libraries.map((peer) => compare('dropped', peer, dropped)),
  ];
};
