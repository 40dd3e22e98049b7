import { getValue } from './getValue';

const size = (bigScreen: number, mobile: number, tablet = mobile) =>
  getValue({ defaultValue: bigScreen, mobile, tablet });

/**
 * In layout units: pixels of the 1920 x 1080 canvas on big screens, CSS pixels elsewhere. The engines of older
 * televisions lack `gap`, `aspectRatio` and `clamp()`, so layouts use margins and explicit sizes from here.
 */
export const dimensions = {
  canvas: { width: 1920, height: 1080 },
  /** Televisions may cut off 5 % on each side. */
  screen: { container: { paddingHorizontal: size(96, 16, 32), paddingTop: size(54, 16, 24) } },

  margins: {
    xsmall: size(4, 2),
    small: size(8, 4),
    medium: size(16, 8),
    large: size(24, 12),
    xLarge: size(32, 16),
    xxLarge: size(48, 24),
    xxxLarge: size(64, 32),
    xxxxLarge: size(96, 48),
    huge: size(144, 72),
  },
  opacity: {
    xxxxlow: 0.05,
    xxxlow: 0.1,
    xxlow: 0.2,
    xlow: 0.3,
    low: 0.4,
    medium: 0.5,
    high: 0.6,
    xhigh: 0.7,
    xxhigh: 0.8,
    xxxhigh: 0.9,
  },
  radius: { small: size(6, 4), large: size(12, 8), xLarge: size(16, 12), xxLarge: size(32, 24), max: 999 },
  icon: {
    xsmall: size(24, 16),
    small: size(32, 20),
    medium: size(40, 24),
    large: size(56, 32),
    xxxLarge: size(96, 56),
  },

  buttons: { standard: size(76, 50), icon: size(76, 48) },
  inputs: { height: size(84, 52), padding: size(28, 16), focusBorder: size(4, 2), width: { login: size(640, 400) } },
  popup: { width: size(920, 560), padding: size(64, 24), button: { width: size(280, 160) } },
  logo: { default: { height: size(48, 26, 32) }, credentials: { height: size(64, 36, 44) } },

  videoSize: (width: number) => ({ width, height: Math.round((width * 9) / 16) }),
} as const;

/** For CSS transitions and animations. Script-driven animation costs a television several frames a key. */
export const motion = {
  quickMs: 120,
  regularMs: 200,
  easeOut: 'cubic-bezier(0.2, 0, 0, 1)',
} as const;
