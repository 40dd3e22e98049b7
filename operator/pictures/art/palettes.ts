/*
 * Defines the colour schemes that pictures are painted with, in lists of alternatives. The helpers
 * day and night turn a row of seven colours into a Palette, and a colour's role depends only on
 * its position in the row. Because avatars pick from POP by seed, adding or reordering rows there
 * can recolour existing ones.
 */
import type { Colour } from './colour';

export interface Palette {
  /**
   * The sky is a gradient from this through sky to horizon, going down, so the three have to work
   * as neighbours.
   */
  readonly zenith: Colour;
  readonly sky: Colour;
  readonly horizon: Colour;
  /** The sun, lamps, and text on `ink`. */
  readonly light: Colour;
  /**
   * The exact colour of ground at nearness 0.5. Farther land is mixed towards horizon and sky,
   * nearer land towards ink.
   */
  readonly land: Colour;
  /** The nearest, darkest things. */
  readonly ink: Colour;
  readonly accent: Colour;
  /**
   * Decides between stars and clouds, and whether the sun gets craters. It is set by the helper
   * that built the palette and not worked out from the colours.
   */
  readonly isNight: boolean;
}

/**
 * The fixed length makes a missing or extra colour a compile error, but two swapped colours pass
 * unnoticed.
 */
type Swatches = [Colour, Colour, Colour, Colour, Colour, Colour, Colour];

function day(...[zenith, sky, horizon, light, land, ink, accent]: Swatches): Palette {
  return { zenith, sky, horizon, light, land, ink, accent, isNight: false };
}

/**
 * The spread has to come first, or the false set by day would overwrite the true.
 */
function night(...swatches: Swatches): Palette {
  return { ...day(...swatches), isNight: true };
}

/**
 * Built with day, so these skies get clouds and no stars, and the sun stays without craters.
 */
export const DUSK = [
  day('#35205e', '#d4507a', '#ffb56b', '#fff1c9', '#7a2f6b', '#190d2e', '#ffcf5c'),
  day('#b92f2a', '#f2762e', '#ffd166', '#fff6d6', '#a82f2c', '#2a0a1c', '#1fa6a0'),
  day('#0e4560', '#4f9a9a', '#fbd38d', '#fff7dd', '#23677a', '#071c2b', '#f4663f'),
  day('#4a4aa6', '#c98bc4', '#ffd3b8', '#fff8ec', '#5b4fa3', '#171540', '#ff6b81'),
  day('#16295c', '#7a5c99', '#ff9770', '#ffe9bd', '#3b3a78', '#0b1029', '#ff7b54'),
  day('#c96a1b', '#f0ac3a', '#ffe9a8', '#fffdf0', '#9c4f22', '#26120f', '#d7352b'),
  day('#7d1f52', '#f0586c', '#ffc9a3', '#fff4e3', '#a12d5e', '#260b2a', '#ffd166'),
];

export const DAYLIGHT = [
  day('#1c74c4', '#6cc3e8', '#f3f5dc', '#fffdf2', '#2a8a8c', '#0a2b3d', '#ff6542'),
  day('#2a8c82', '#94d1a4', '#fbf3b9', '#fffde8', '#2e8060', '#08261f', '#f58a2e'),
  day('#2b9fb3', '#a5dbd0', '#ffdcb8', '#fffaf0', '#d1654f', '#34162b', '#ee4b4b'),
  day('#5b86d6', '#b3c4f0', '#ffe1dc', '#ffffff', '#4668b0', '#111e47', '#ff7a59'),
];

export const NIGHT = [
  night('#050b26', '#143a7a', '#4fa3d1', '#eaf7ff', '#17407a', '#040920', '#ffc857'),
  night('#12063a', '#4d1a8c', '#f2589f', '#ffe6f2', '#43197a', '#0b0424', '#35e0e8'),
  night('#03161f', '#0a4f5c', '#4fd1b0', '#effff2', '#0d5560', '#021116', '#ffb347'),
  night('#0c0a2e', '#34308a', '#a58ae8', '#fff3dc', '#302a7a', '#08071f', '#ff8fa3'),
  night('#070f24', '#2b3561', '#e8894f', '#ffedc7', '#2a2f57', '#060917', '#ffb454'),
];

/**
 * These count as night too, so they bring stars and a cratered moon.
 */
export const NOIR = [
  night('#1a050c', '#7d0f20', '#f5452f', '#ffe2bd', '#600f20', '#0e0308', '#ffb547'),
  night('#06121a', '#1f4657', '#8fbfc2', '#f4fbf5', '#1f4250', '#040b11', '#f03e3e'),
  night('#08140f', '#27492e', '#c2c95a', '#fdfbd4', '#24452f', '#040c09', '#ff7a2f'),
  night('#150c08', '#66330f', '#f5a62e', '#fff3cf', '#542a12', '#0d0705', '#e5392e'),
];

/** Flat, loud colours that stand next to each other, for graphics rather than landscapes. */
export const POP = [
  day('#f0483e', '#ff7a59', '#ffc93c', '#fff6e5', '#17a3a0', '#22204a', '#5b4bdb'),
  day('#087f8c', '#1fb8b0', '#ffd45e', '#fff9ea', '#ff8fa3', '#10294a', '#f2543d'),
  day('#4530b8', '#7a5cf0', '#ffcb47', '#fff5f0', '#35d0ba', '#1c1247', '#ff5d8f'),
  day('#f59e1b', '#ffcd45', '#ff8fa0', '#fffbed', '#2274d9', '#20204d', '#ee4238'),
  day('#e8508a', '#ff96b0', '#ffdd70', '#fff8f0', '#12a594', '#351448', '#6a45d9'),
  day('#1450c4', '#3a96f2', '#ffd23f', '#f7fbff', '#4ed99c', '#0d1c4d', '#ff6250'),
];
