/*
 * Paints the countryside scenes, from the sky forward through ridges of growing nearness to a
 * foreground hill. Ridges do more than add depth: drawn after trees, they bury the feet of the
 * trunks. Figures come after the hill they stand on, and their level has to match the height
 * passed to its `knoll`.
 */
import { fade, mix } from '../art/colour';
import { couple, silhouette } from '../art/figures';
import { polar } from '../art/Pen';
import { beam, birds, motes, sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, depth } from '../art/stage';
import { knoll, ridge, rolling, woodedRidge } from '../art/terrain';

export const forest: Scene = (stage) => {
  const { palette, random } = stage;
  sky(stage, 620);
  sun(stage, 0, random.between(380, 460), random.between(130, 210));
  woodedRidge(stage, rolling(random, 600, 45), 0.16, 70);
  woodedRidge(stage, rolling(random, 700, 40), 0.34, 130, 170);
  woodedRidge(stage, rolling(random, 820, 30), 0.6, 260, 300);
  woodedRidge(stage, knoll(840, 110, 460), 1, 640, 520);
  silhouette(stage, 'stag', 0, 843, 300);
  motes(stage, 26, 560, palette.light);
};

export const deepWoods: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 760);
  pen.glow(0, 620, 800, palette.light, 0.85);
  for (const nearness of [0.12, 0.3, 0.55, 1]) {
    // Near trunks stand further apart as well as being thicker: the spacing is 138 at nearness
    // 0.12 and 340 at 1.
    for (const place of across(110 + nearness * 230)) {
      const x = place + random.between(-50, 50);
      const [girth, lean, fork] = [
        6 + nearness * random.between(22, 48),
        random.between(-50, 50),
        random.between(200, 520),
      ];
      // Keeps a clearing for the figure, 88 to either side in the farthest row and 290 in the
      // nearest. The random values are taken before this test, so a skipped trunk uses up as many
      // as a drawn one.
      if (Math.abs(x) < 60 + nearness * 230) continue;
      const paint = depth(palette, nearness);
      pen.fill(
        `M${x - girth * 1.7} 1000Q${x - girth} 800 ${x + lean - girth * 0.6} 0h${girth * 1.2}Q${x + girth} 800 ${x + girth * 1.7} 1000Z`,
        paint,
      );
      pen.fill(
        `M${x + lean / 2} ${fork}q${lean * 3} -70 ${lean * 4} -260q${-lean} 190 ${-lean * 4} ${260 + girth * 1.4}Z`,
        paint,
      );
    }
    // Covers the trunks' lower ends, which all reach down to y 1000.
    ridge(stage, nearness === 1 ? knoll(880, 50, 500) : rolling(random, 750 + nearness * 170, 14), nearness);
  }
  beam(stage, { x: -260, y: -80, angle: -0.28 }, 170, palette.light);
  silhouette(stage, random.pick(['wanderer', 'woman', 'person']), 0, 880, 230);
  motes(stage, 30, 400, palette.accent);
};

/**
 * Draws a branch upwards from the current origin, then calls itself for two smaller ones at its
 * tip. Starting with 7 forks gives 255 strokes and 128 tips with 4 leaves each; one fork more
 * would double that.
 */
function bough(stage: Stage, length: number, forks: number): void {
  const { pen, palette, random } = stage;
  // The width falls from about 29 at the trunk to 1.5 at the tips.
  pen.stroke(`M0 0V${-length}`, 1.5 + forks ** 1.7, palette.ink);
  if (forks === 0) {
    const leaves = fade(mix(palette.accent, palette.land, random.between(0, 0.7)), 0.85);
    for (let leaf = 0; leaf < 4; leaf++) pen.disc(...polar(random.between(0, 7), 34), random.between(7, 19), leaves);
    return;
  }
  for (const side of [-1, 1]) {
    const fork = { y: -length, angle: side * random.between(0.22, 0.6) };
    pen.at(fork, () => bough(stage, length * random.between(0.66, 0.84), forks - 1));
  }
}

export const hilltop: Scene = (stage) => {
  const { pen, random } = stage;
  sky(stage, 740);
  sun(stage, 20, 620, random.between(170, 250));
  for (const layer of [0, 1, 2]) ridge(stage, rolling(random, 730 + layer * 75, 34), 0.16 + layer * 0.22);
  const hill = knoll(820, 200, 620);
  // Planted 10 below the hill's surface and drawn before the hill, so that the ground closes over
  // the foot of the trunk.
  pen.at({ x: -300, y: hill(-300) + 10, angle: 0.04 }, () => bough(stage, 175, 7));
  ridge(stage, hill, 1);
  couple(stage, 822, 200);
  birds(stage, 330, 300);
};

export const balloons: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 760);
  sun(stage, -420, 660, 90);
  for (const layer of [0, 1, 2, 3]) ridge(stage, rolling(random, 730 + layer * 80, 40, 0.42), (layer + 1) / 4);
  // The large balloon comes last, in front of the others.
  for (const [x, y, scale] of [
    [-760, 260, 0.6],
    [760, 520, 0.35],
    [-330, 480, 0.42],
    [430, 250, 0.75],
    [0, 330, 2],
  ] as const) {
    pen.at({ x, y: y + random.between(-40, 40), scale }, () => {
      pen.stroke('M-20 122L-12 152M20 122L12 152', 1.5, palette.ink);
      pen.box(-15, 150, 30, 21, palette.ink, 4);
      // All widths share the same top and the same lower edge. Filling 100, 78, 50 and 17 over one
      // another in alternating colours therefore leaves curved stripes that meet at the crown.
      const envelope = (width: number) =>
        `M0 -100C${width * 1.2} -100 ${width * 1.3} 30 ${width * 0.22} 124H${-width * 0.22}C${-width * 1.3} 30 ${-width * 1.2} -100 0 -100`;
      const colour = random.pick([palette.accent, palette.accent, palette.land]);
      for (const [index, width] of [100, 78, 50, 17].entries())
        pen.fill(envelope(width), index % 2 ? palette.light : colour);
      // Shades the whole envelope from clear at the upper left to dark at the lower right, over
      // the stripes.
      pen.fill(envelope(100), pen.gradient([-50, -30], [110, 50], [fade(palette.zenith, 0), fade(palette.ink, 0.5)]));
    });
  }
};
