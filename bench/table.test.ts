/*
 * Checks how `judge` turns the values of client and peer into a ratio and a verdict, with target
 * 0.5 and noise 10.
 */
import { expect, it } from 'vitest';
import { judge } from './table';

// In the second case the median is 50.1, and 0.501 prints as 0.50 although it is above the target.
it.each([
  { client: [900, 40, 50], peer: [100], ratio: '0.50', met: 'yes', when: 'the medians are at the target' },
  { client: [50, 50.2], peer: [100], ratio: '0.50', met: 'NO', when: 'only rounding would reach the target' },
  { client: [1], peer: [9], ratio: '-', met: 'both within noise', when: 'neither side grows' },
  { client: [40], peer: [-3], ratio: '-', met: 'NO', when: 'only the client grows' },
])('says "$met" when $when', ({ client, peer, ratio, met }) => {
  const comparison = { scenario: '', unit: '', peerName: '', target: 0.5, noise: 10, client, peer };

  expect(judge(comparison)).toEqual({ ratio, met });
});
