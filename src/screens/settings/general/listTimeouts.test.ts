import { expect, it } from 'vitest';
import { listTimeouts } from './listTimeouts';

it.each([
  { configured: [60, 30, 0], offered: [30, 60, 0] },
  { configured: [0, 120, 60], offered: [60, 120, 0] },
  // What is stored for never is 0, by which the choice is marked.
  { configured: [-1, 60], offered: [60, 0] },
])('offers $offered for $configured', ({ configured, offered }) => {
  expect(listTimeouts(configured)).toEqual(offered);
});
