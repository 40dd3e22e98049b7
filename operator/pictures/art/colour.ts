/** Written "#rrggbb". */
export type Colour = string;

export const WHITE = '#ffffff';

/**
 * Index 0 is red, 1 green and 2 blue: index 1 of '#ff8a3d' cuts out '8a', which is 138.
 */
function channel(colour: Colour, index: number): number {
  return Number.parseInt(colour.slice(1 + 2 * index, 3 + 2 * index), 16);
}

function hex(value: number): string {
  return Math.round(value).toString(16).padStart(2, '0');
}

export function mix(from: Colour, to: Colour, share: number): Colour {
  return `#${[0, 1, 2].map((index) => hex(channel(from, index) * (1 - share) + channel(to, index) * share)).join('')}`;
}

/**
 * Needs a six-digit colour, because the opacity is appended as two more digits: 0.25 gives 63.75,
 * rounded to 64, so '40'.
 */
export function fade(colour: Colour, opacity: number): string {
  return colour + hex(255 * Math.min(1, Math.max(0, opacity)));
}
