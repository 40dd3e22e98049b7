/*
 * Paints the dry landscapes: sand, grassland and an open road under a low sun. Backgrounds are
 * laid down first and silhouettes last, standing slightly below the ground line so that their feet
 * do not hover. `dunes` adds one row of sand at a given level and is also used by the pyramids
 * scene.
 */
import { fade, mix } from '../art/colour';
import { silhouette } from '../art/figures';
import { birds, sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, depth, FLOOR } from '../art/stage';
import { knoll, ridge, rolling } from '../art/terrain';

export function dunes({ pen, palette, random }: Stage, level: number, nearness: number): void {
  for (const place of across(760)) {
    // Every dune is 1800 wide, while neighbouring crests are at most 760 + 2 * 260 = 1280 apart,
    // so a row has no gaps whatever the shifts are.
    const x = place + random.between(-260, 260);
    const top = level - random.between(50, 120);
    // The lee slope is part of both outlines below, so the shaded side ends exactly on the dune's
    // edge.
    const lee = `C${x + 200} ${top + 20} ${x + 400} ${level + 90} ${x + 900} ${level + 150}V${FLOOR}`;
    const sunlit = mix(depth(palette, nearness - 0.15), palette.horizon, 0.35);
    const windward = `M${x - 900} ${level + 150}C${x - 400} ${level + 80} ${x - 200} ${top} ${x} ${top}`;
    pen.fill(`${windward}${lee}H${x - 900}Z`, pen.downwards(top, level + 200, sunlit, depth(palette, nearness)));
    pen.fill(
      `M${x} ${top}${lee}H${x - 200}V${level + 260}C${x + 260} ${level + 110} ${x + 150} ${top + 50} ${x} ${top}`,
      depth(palette, nearness + 0.14),
    );
  }
}

export const caravan: Scene = (stage) => {
  sky(stage, 660);
  sun(stage, 40, 470, stage.random.between(150, 250));
  dunes(stage, 700, 0.2);
  dunes(stage, 820, 0.42);
  const crest = knoll(800, 260, 760);
  ridge(stage, crest, 1);
  // The camels follow the curve of the crest, each sunk 4 into it.
  for (const x of [-230, -20, 190]) silhouette(stage, 'camel', x, crest(x) + 4, 175);
};

export const savanna: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 780);
  sun(stage, 0, 560, random.between(220, 300));
  ridge(stage, rolling(random, 750, 22), 0.25);
  ridge(stage, rolling(random, 810, 12), 0.55);
  for (const [x, scale] of [
    [-250, 1],
    [640, 0.55],
    [-860, 0.4],
  ] as const) {
    // The trunk starts at y 880 and the ridge drawn afterwards lies around 872, which hides its
    // foot.
    pen.at({ x, y: 880, scale }, () => {
      pen.stroke('M0 0Q20 -130 -10 -220', 26, palette.ink);
      pen.stroke('M-10 -220Q-60 -320 -170 -390M-10 -220Q10 -330 -20 -430M6 -170Q90 -300 190 -380', 13, palette.ink);
      for (let tuft = 0; tuft < 46; tuft++) {
        const spread = random.between(-240, 240);
        // The square term bends the crown into a flat dome: a tuft 240 from the middle hangs 52
        // lower than one at the centre.
        pen.oval(spread, random.between(-470, -400) + spread ** 2 / 1100, random.between(30, 70), 13, palette.ink);
      }
    });
  }
  ridge(stage, rolling(random, 872, 3), 1);
  for (const x of across(11))
    pen.fill(`M${x} 880l${random.between(-8, 16)} ${random.between(-42, -12)}L${x + 7} 880`, palette.ink);
  silhouette(stage, 'giraffe', 130, 875, 330);
  silhouette(stage, 'giraffe', 290, 875, 190);
  birds(stage, 220, 260);
};

export const highway: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 620);
  sun(stage, 0, 490, random.between(170, 260));
  for (const nearness of [0.3, 0.55]) {
    const rock = rolling(random, 0, 1, 0.3);
    // The first factor is cut off at 0 and 1, which gives flat tops and flat ground with steep
    // sides between. The second clears the middle for the road and the sun: it is 0 at x 0, 0.125
    // at 210 and 1 from 420 outwards.
    const mesa = (x: number) => Math.min(1, Math.max(0, rock(x * 2) * 3 + 0.6)) * Math.min(1, Math.abs(x / 420) ** 3);
    // Full height is 90 for the far row and 165 for the near one; the last term only roughens the
    // outline.
    ridge(stage, (x) => 625 - mesa(x) * nearness * 300 + rock(x * 9) * 5, nearness);
  }
  band(pen, 630, FLOOR, pen.downwards(630, 1000, palette.land, palette.ink));
  // The road widens from 20 at the horizon to 1800 at y 1200, and the edge lines below follow the
  // same slopes.
  pen.fill(
    'M-10 630H10L900 1200H-900Z',
    pen.downwards(630, 1000, palette.horizon, depth(palette, 0.6), depth(palette, 0.85)),
  );
  pen.fill('M-10 630L-860 1200h34ZM10 630L860 1200h-34Z', fade(palette.light, 0.7));
  pen.oval(0, 872, 190, 18, fade(palette.ink, 0.8));
  pen.fill(
    'M-140 870V792Q-138 776 -112 770L-82 718Q0 706 82 718L112 770Q138 776 140 792V870H98V850H-98V870Z',
    palette.ink,
  );
  pen.fill('M-92 768L-72 728Q0 720 72 728L92 768Z', mix(palette.horizon, palette.land, 0.45));
  // Lights are drawn over the finished body, in fixed reds that no palette changes.
  for (const x of [-92, 92]) {
    pen.glow(x, 802, 110, '#ff3b30', 0.7);
    pen.box(x - 34, 795, 68, 14, '#ff6a55', 6);
  }
};
