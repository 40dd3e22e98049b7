import type { Random } from '../../random';
import type { Colour } from './colour';
import { mix } from './colour';
import type { Paint, Pen } from './Pen';
import type { Palette } from './palettes';

/**
 * A scene covers the stage from -EDGE to EDGE and from 0 down to FLOOR, with its subject around x = 0 and above
 * y = 900. It doesn't know which part will be shown, which is why poster and still of one seed agree.
 */
export const EDGE = 1200;
export const FLOOR = 1200;

export interface Stage {
  readonly pen: Pen;
  readonly palette: Palette;
  readonly random: Random;
}

export type Scene = (stage: Stage) => void;

/** The colour of land seen through the air, from 0 at the horizon to 1 at the viewer's feet. */
export function depth({ horizon, sky, land, ink }: Palette, nearness: number): Colour {
  return nearness < 0.5 ? mix(mix(horizon, sky, 0.35), land, nearness * 2) : mix(land, ink, nearness * 2 - 1);
}

export function band(pen: Pen, top: number, bottom: number, paint: Paint): void {
  pen.box(-EDGE, top, 2 * EDGE, bottom - top, paint);
}

/** Places across the whole stage, `step` apart. */
export function across(step: number): number[] {
  const count = Math.ceil(EDGE / step);
  return Array.from({ length: 2 * count + 1 }, (_, index) => (index - count) * step);
}

export function scatter({ random }: Stage, count: number, top: number, bottom: number): { x: number; y: number }[] {
  return Array.from({ length: count }, () => ({ x: random.between(-EDGE, EDGE), y: random.between(top, bottom) }));
}
