import { getValue } from './getValue';

/** A measure for the device class of this run. */
export function size(bigScreen: number, mobile: number, tablet = mobile): number {
  return getValue({ defaultValue: bigScreen, mobile, tablet });
}

export const box = (width: number, height = width) => ({ width, height }) as const;

/** Rounded up: in a box that is lower than its width asks for, the picture doesn't reach the sides. */
export const videoSize = (width: number) => box(width, Math.ceil((width * 9) / 16));

/** A television is watched from afar: a step there is twice that of a device in the hand. */
const space = (mobile: number) => size(2 * mobile, mobile);

export const margins = {
  xsmall: space(2),
  small: space(6),
  medium: space(8),
  large: space(12),
  xLarge: space(16),
  xxLarge: space(24),
  xxxLarge: space(32),
  xxxxLarge: space(48),
  huge: space(72),
} as const;

export const opacity = {
  xxxxlow: 0.08,
  xxxlow: 0.1,
  xxlow: 0.2,
  // What is disabled has this step, and must still be made out from a sofa.
  xlow: size(0.4, 0.3),
  low: 0.5,
  medium: 0.6,
  high: 0.65,
  xhigh: 0.7,
  xxhigh: 0.8,
  xxxhigh: 0.9,
  default: 1,
} as const;

export const radius = {
  small: size(6, 4),
  large: size(12, 8),
  xLarge: size(16, 12),
  xxLarge: size(32, 24),
  max: 999,
} as const;

export const icon = {
  micro: size(12, 8),
  xxxsmall: size(20, 12),
  xxsmall: size(26, 16),
  xsmall: size(28, 18),
  small: size(32, 20),
  medium: size(40, 24),
  large: size(56, 32),
  xlarge: size(64, 40),
  xxLarge: size(80, 48),
  xxxLarge: size(96, 56),
} as const;
