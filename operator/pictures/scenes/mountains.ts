/*
 * Paints four landscapes, each by a scene that takes a stage and draws through its pen from back
 * to front. Later shapes cover earlier ones, so sky and any sun come first, distant ground next
 * and the foreground last; reordering calls changes what hides what. Two scenes share a mountain
 * backdrop. Positions vary through the stage's random source, and y grows downwards.
 */
import { fade } from '../art/colour';
import { silhouette } from '../art/figures';
import { sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, depth, EDGE, FLOOR } from '../art/stage';
import { knoll, peak, ridge, rolling, water, woodedRidge } from '../art/terrain';

/**
 * Paints the low peaks first and the tallest, near the middle, last, so that it stands in front.
 * The closing band starts one unit above base, overlapping the peaks' feet so that no seam shows.
 */
function range(stage: Stage, base: number): void {
  const { random } = stage;
  for (const x of across(330)) peak(stage, x + random.between(-90, 90), base - random.between(230, 340), base, 0.24);
  for (const x of [-620, 560]) peak(stage, x + random.between(-90, 90), base - random.between(300, 400), base, 0.4);
  peak(stage, random.between(-60, 120), base - random.between(480, 580), base, 0.55);
  band(stage.pen, base - 1, FLOOR, depth(stage.palette, 0.06));
}

export const summit: Scene = (stage) => {
  const { random } = stage;
  sky(stage, 640);
  sun(stage, -220, random.between(230, 330), random.between(70, 130));
  range(stage, 760);
  woodedRidge(stage, rolling(random, 780, 30), 0.42, 55);
  woodedRidge(stage, rolling(random, 880, 40), 0.7, 110, 220);
  const lookout = knoll(870, 150, 380);
  woodedRidge(stage, lookout, 1, 330, 560);
  silhouette(stage, 'person', 0, 870, 150);
};

export const lake: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 600);
  sun(stage, -240, 300, random.between(60, 100));
  range(stage, 700);
  woodedRidge(stage, rolling(random, 692, 4), 0.62, 62);
  water(stage, 705, -240);
  pen.fill('M-60 835Q60 852 180 835Q168 872 120 872H0Q-48 872 -60 835', palette.accent);
  // Body and head are one path that meets the boat's rim: the rim dips to about 843 at x 60, and
  // the figure ends at 844.
  pen.fill('M50 844L54 800a14 14 0 1 1 16 0L80 844Z', palette.ink);
  pen.stroke('M76 800L14 884', 5, palette.ink);
  pen.oval(60, 880, 130, 7, fade(palette.ink, 0.35));
  woodedRidge(stage, (x) => 1130 - Math.abs(x) * 0.2, 1, 480, 600);
};

export const aurora: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 1000);
  for (const [level, colour] of [
    [330, palette.accent],
    [470, '#4dffb8'],
  ] as const) {
    const hem = rolling(random, level, 100, 0.24);
    const rays = rolling(random, 300, 50, 0.75);
    // Sheared strips, so that the glow fades upwards from the hem wherever that runs.
    for (const x of across(12)) {
      pen.at({ x, y: hem(x) }, () => {
        // Shears the strip by the hem's slope, so that its foot follows the curve: a drop of 3
        // over 12 units gives 0.25.
        pen.context.transform(1, (hem(x + 12) - hem(x)) / 12, 0, 1, 0, 0);
        const shades = [0, 0.04, 0.1, 0.2, 0.36, 0.62, 0].map((opacity) => fade(colour, opacity * 0.7));
        // Strips are 24 wide but 12 apart, so neighbours overlap and their opacities build up.
        pen.box(-6, -rays(x), 24, rays(x) + 40, pen.downwards(-rays(x), 40, ...shades));
      });
    }
  }
  ridge(stage, rolling(random, 700, 60, 0.48), 0.6);
  woodedRidge(stage, rolling(random, 820, 20), 0.8, 110);
  woodedRidge(stage, knoll(890, 30, 500), 1, 380, 400);
  pen.glow(0, 850, 380, '#ff9d3c', 0.6);
  pen.fill('M-150 896L-50 750H70L170 896Z', '#e8742c');
  pen.fill('M-150 896L-50 750L40 896Z', '#ffb84d');
  pen.fill('M-85 896L-50 790L-20 896Z', '#fff2c2');
};

export const viaduct: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 640);
  sun(stage, -120, 340, random.between(110, 170));
  for (const layer of [0, 1, 2]) ridge(stage, rolling(random, 520 + layer * 130, 62, 0.44), 0.14 + layer * 0.15);
  const stone = depth(palette, 0.85);
  // Each arch is 222 wide on a pitch of 220, which hides the joints. Two legs of 24 flank an
  // opening of 174 whose crown lies at 750 - 87 = 663.
  for (const x of across(220)) pen.fill(`M${x - 111} 620h222V${FLOOR}h-24V750a87 87 0 0 0 -174 0V${FLOOR}h-24Z`, stone);
  for (let puff = 0; puff < 22; puff++) {
    const y = 505 - Math.sqrt(puff) * 30 + random.between(-10, 10);
    // Opacity falls from 0.55 to about 0.05 at puff 21; from puff 23 on it would be negative.
    pen.disc(205 - puff * 27, y, 13 + puff * 2.4, fade(palette.light, 0.55 - puff * 0.024));
  }
  pen.fill('M70 620V545H130V568H195V528H217V568H240V598L262 620Z', palette.ink);
  for (let x = -100; x > -EDGE * 0.7; x -= 168) {
    pen.box(x, 556, 160, 62, palette.ink, 8);
    for (const offset of [14, 50, 86, 122]) pen.box(x + offset, 570, 24, 20, palette.accent, 3);
  }
  woodedRidge(stage, rolling(random, 1010, 40), 1, 190);
};
