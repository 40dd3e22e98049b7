/*
 * Checks `keyLatencies` with three keys against pages that keep up, draw late, drop a key or stop
 * moving.
 */
import { expect, it } from 'vitest';
import { keyLatencies } from './keyLatencies';

const KEYS = [
  { pressedMs: 0, handledMs: 1 },
  { pressedMs: 50, handledMs: 90 },
  { pressedMs: 100, handledMs: 101 },
];

/**
 * Each frame lasts 5 ms: the one from 95 ends at 100, so the key pressed at 50 and handled at 90
 * took 50 ms.
 */
const frame = (frameStartMs: number, steps: number) => ({ frameStartMs, frameEndMs: frameStartMs + 5, steps });

it.each([
  { page: 'keeps up', frames: [frame(5, 1), frame(95, 2), frame(105, 3)], latenciesMs: [10, 50, 10], dropped: 0 },
  { page: 'draws late', frames: [frame(105, 1), frame(200, 3)], latenciesMs: [110, 155, 105], dropped: 0 },
  { page: 'drops a key', frames: [frame(95, 1), frame(105, 2)], latenciesMs: [100, 50, 10], dropped: 1 },
  { page: 'stops moving', frames: [frame(5, 1)], latenciesMs: [10], dropped: 2 },
])('times the keys of a page that $page', ({ frames, latenciesMs, dropped }) => {
  expect(keyLatencies(KEYS, frames)).toEqual({ latenciesMs, dropped });
});
