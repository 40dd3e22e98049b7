/*
 * Checks the size of a reel on upright and wide screens, with and without filling the shorter
 * side.
 */
import { expect, it } from 'vitest';
import { calculatePosterSize } from './reelPoster';

// At 800 by 1000, the full height needs a width of 562.5, cut to 562.
it.each([
  { screen: [390, 844], size: [390, 693], sizeOnApple: [390, 693] },
  { screen: [800, 1000], size: [562, 1000], sizeOnApple: [800, 1000] },
  { screen: [1280, 800], size: [1280, 720], sizeOnApple: [1280, 800] },
  { screen: [844, 390], size: [693, 390], sizeOnApple: [693, 390] },
])('a screen of $screen shows a reel in $size', ({ screen: [width = 0, height = 0], size, sizeOnApple }) => {
  const sizes = [false, true].map((fillsShorterSide) => calculatePosterSize({ width, height }, fillsShorterSide));
  expect(sizes.map((one) => [one.width, one.height])).toEqual([size, sizeOnApple]);
});
