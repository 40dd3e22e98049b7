/*
 * Shapes land as functions from x to the ground's y and paints it, along with mountains, trees and
 * water. A Ground from rolling or knoll is handed to ridge or woodedRidge, while peak and water
 * need none. Nearness picks the colour through depth, from hazy at 0 to ink at 1. A ridge is
 * filled down to FLOOR and hides what lies behind it, so distant layers have to be painted first.
 */
import type { Random } from '../../random';
import { fade, mix } from './colour';
import type { Paint, Point } from './Pen';
import { outline, TURN } from './Pen';
import type { Stage } from './stage';
import { across, band, depth, EDGE, FLOOR } from './stage';

/** The y of the ground at each x. */
export type Ground = (x: number) => number;

/**
 * Adds five sine waves to the level, each shorter than the last. With height 100 and roughness 0.3
 * they are 100, 30, 9, 2.7 and 0.81 high.
 */
export function rolling(random: Random, level: number, height: number, roughness = 0.3): Ground {
  const waves = [260, 113, 47, 21, 9].map((length, octave) => ({
    length: length * random.between(0.85, 1.2),
    phase: random.between(0, TURN),
    height: height * roughness ** octave,
  }));
  // Draws no random numbers itself, so the same x gives the same y each time; trees and the ridge
  // beneath them rely on that.
  return (x) => waves.reduce((y, wave) => y + wave.height * Math.sin(x / wave.length + wave.phase), level);
}

/** A hill in the middle, for the subject to stand on. */
export function knoll(top: number, drop: number, width: number): Ground {
  // The highest point is at x = 0. With top 600, drop 200 and width 300, the ground at x = 300 is
  // at about 726.
  return (x) => top + drop * (1 - Math.exp(-((x / width) ** 2)));
}

/** Land whose foot is lost in mist. */
export function ridge({ pen, palette }: Stage, ground: Ground, nearness: number): void {
  const crest = across(10).map((x): Point => [x, ground(x)]);
  const top = Math.min(...crest.map(([, y]) => y));
  // The foot takes the colour of land 0.16 farther away, which looks like mist. Land at exactly 1
  // stays ink throughout.
  const foot = depth(palette, nearness === 1 ? 1 : Math.max(0, nearness - 0.16));
  pen.fill(`${outline(crest)}V${FLOOR}H${-EDGE}Z`, pen.downwards(top + 40, top + 280, depth(palette, nearness), foot));
}

export function peak({ pen, palette, random }: Stage, x: number, top: number, base: number, nearness: number): void {
  const height = base - top;
  // Gives seven points down one flank, without the summit. The lean is the sideways reach as a
  // share of the height: 1.15 at height 400 ends about 460 out.
  const slope = (lean: number, jitter: number) =>
    [1, 2, 3, 4, 5, 6, 7].map((step): Point => {
      // Alternating signs make the edge zigzag, and the minimum of 0.2 keeps each point off the
      // straight line.
      const sway = (step % 2 ? 1 : -1) * random.between(0.2, 1) * jitter;
      return [x + height * ((lean * step) / 7 + sway), top + (height * step) / 7];
    });
  const [left, right, spine] = [slope(-1.15, 0.04), slope(1.15, 0.04), slope(0.2, 0.09)];
  // Up the left flank, over the summit and down the right. The reversal makes a copy, because left
  // is used again for the sunlit side.
  const body = outline([...left.toReversed(), [x, top], ...right]);
  const colour = depth(palette, nearness);
  const mist = depth(palette, 0.06);
  pen.fill(body, pen.downwards(top + height * 0.35, base, colour, mist));
  const sunlit = pen.downwards(top, base, mix(colour, palette.light, 0.9), mix(colour, palette.horizon, 0.55), mist);
  pen.fill(outline([...left.toReversed(), [x, top], ...spine]), sunlit);
}

function pine({ pen }: Stage, x: number, y: number, height: number, paint: Paint): void {
  // Each tier goes out to a branch tip and back in, 2 units higher: the first to (4.4, -85.5),
  // then (1.3, -87.5).
  const side = (sign: number) =>
    [1, 2, 3, 4, 5, 6, 7].flatMap((tier): Point[] => [
      [sign * (1.5 + tier * 2.9), tier * 12.5 - 98],
      [sign * tier * 1.3, tier * 12.5 - 100],
    ]);
  const tree = outline([[0, -104], ...side(1), [2, -12], [2, 9], [-2, 9], [-2, -12], ...side(-1).reverse()]);
  pen.at({ x, y, scale: height / 100 }, () => pen.fill(tree, paint));
}

/** Leaves a clearing of the given half width in the middle. */
export function woodedRidge(stage: Stage, ground: Ground, nearness: number, treeHeight: number, clearing = 0): void {
  const { palette, random } = stage;
  for (const place of across(treeHeight * 0.3)) {
    const x = place + random.between(-0.12, 0.12) * treeHeight;
    const height = treeHeight * random.between(0.55, 1.15);
    // Position and height are drawn even for a tree that is left out, so another clearing doesn't
    // alter the remaining trees.
    if (Math.abs(x) >= clearing) pine(stage, x, ground(x) + height * 0.17, height, depth(palette, nearness));
  }
  // Painted after the trees to bury their feet, which were set 17% of their height below the
  // ground line.
  ridge(stage, ground, nearness);
}

/** Open water, with a light that stands above `lightX` glittering on it. */
export function water({ pen, palette, random }: Stage, level: number, lightX: number): void {
  const shallows = mix(palette.horizon, palette.sky, 0.6);
  band(pen, level, FLOOR, pen.downwards(level, 1100, shallows, palette.land, mix(palette.land, palette.ink, 0.8)));
  // Rows spread out towards the viewer: the step is about 7 near the horizon and 43 at 600 below
  // it.
  for (let y = level + 4; y < FLOOR; y += 7 + (y - level) * 0.06) {
    const nearness = (y - level) / (FLOOR - level);
    const thickness = 1.8 + nearness * 5;
    // Negative beyond a nearness of about 0.82; fade turns that into 0, so the glitter ends there.
    const glitter = fade(palette.light, 0.9 - nearness * 1.1);
    pen.oval(lightX + random.between(-1, 1) * (20 + nearness * 130), y, random.between(40, 150), thickness, glitter);
    for (let ripple = 0; ripple < 4; ripple++) {
      pen.oval(random.between(-EDGE, EDGE), y, random.between(40, 170), thickness * 0.7, fade(palette.horizon, 0.17));
    }
  }
}
