/*
 * Paints five cheerful pictures. Two start from a common burst of rays and confetti over a full
 * background, which therefore has to run before their subjects; the mosaic lays tiles across the
 * stage, and the other two build a landscape from sky to foreground. Later shapes hide earlier
 * ones throughout. Colours, tilts and some variants come from the stage's random source.
 */
import { fade, mix } from '../art/colour';
import { creature } from '../art/creature';
import { silhouette } from '../art/figures';
import { circle, polar, TURN } from '../art/Pen';
import { sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, depth, FLOOR, scatter } from '../art/stage';
import { knoll, ridge, rolling } from '../art/terrain';

function celebration(stage: Stage): void {
  const { pen, palette, random } = stage;
  band(pen, 0, FLOOR, palette.zenith);
  // A wedge spans about 10 degrees (150 either side at a distance of 1700). Eighteen even shares
  // of a turn are 20 degrees each, so rays and gaps look equally wide.
  pen.at({ y: 520 }, () => pen.around(18, () => pen.fill('M0 0L1700 -150V150Z', fade(palette.sky, 0.6))));
  pen.glow(0, 500, 900, palette.light, 0.5);
  for (const place of scatter(stage, 70, 0, FLOOR)) {
    const colour = random.pick([palette.horizon, palette.light, palette.accent, palette.land]);
    pen.at({ ...place, angle: random.between(0, TURN) }, () =>
      pen.stroke(random.pick(['M0 0h20', 'M0 0q12 -18 24 0t24 0', circle(0, 0, 5)]), 9, colour),
    );
  }
}

export const friends: Scene = (stage) => {
  const { pen, palette, random } = stage;
  celebration(stage);
  // List order is stacking order: the largest creature, in the middle, comes last and overlaps its
  // neighbours.
  const cast = [
    [-560, 800, 1.1, palette.light],
    [570, 780, 1.2, palette.horizon],
    [-290, 630, 1.45, palette.land],
    [300, 660, 1.35, palette.accent],
    [0, 480, 2, palette.horizon],
  ] as const;
  for (const [x, y, scale, colour] of cast) {
    pen.at({ x, y: y + random.between(-40, 40), scale, angle: x / 2600 }, () => creature(stage, colour));
  }
};

export const laughter: Scene = (stage) => {
  const { pen, palette, random } = stage;
  celebration(stage);
  pen.at({ y: 500, angle: random.between(-0.25, 0.25) }, () => {
    pen.disc(14, 26, 290, fade(palette.ink, 0.25));
    pen.disc(0, 0, 290, pen.downwards(-290, 290, '#ffe066', '#ffab2e'));
    pen.fill('M-160 70Q0 100 160 70Q140 225 0 225Q-140 225 -160 70', palette.ink);
    pen.fill('M-140 84Q0 110 140 84L128 124Q0 146 -128 124Z', palette.light);
    pen.fill('M-76 206Q0 140 76 206Q0 244 -76 206', '#ff5d73');
    if (random.chance(0.5)) {
      pen.stroke('M-170 -30q55 -90 110 0M60 -30q55 -90 110 0', 26, palette.ink);
    } else {
      pen.fill(
        'M-270 -110H270V-76H240Q236 36 130 36Q36 36 22 -66H-22Q-36 36 -130 36Q-236 36 -240 -76H-270Z',
        palette.ink,
      );
      pen.stroke('M-180 -20l50 -56M80 -20l50 -56', 14, fade(palette.light, 0.45));
    }
    // The hat's origin lies about 266 from the centre of the face, inside its radius of 290, so
    // the brim overlaps the head.
    pen.at({ x: -90, y: -250, angle: -0.35 }, () =>
      pen.fill(`M-100 10L0 -190L100 10Q0 44 -100 10${circle(0, -200, 24)}`, palette.accent),
    );
  });
};

/**
 * Paths must stay within -100 to 100 on both axes, since the tile beneath them reaches only 101.
 */
const TILE_MOTIFS = [
  circle(0, 0, 100),
  'M-100 100V-100A200 200 0 0 1 100 100Z',
  'M-100 0a100 100 0 0 1 200 0ZM-100 100a100 100 0 0 1 200 0Z',
  'M-100 -100L100 100H-100Z',
];

export const mosaic: Scene = ({ pen, palette, random }) => {
  const colours = [palette.zenith, palette.horizon, palette.land, palette.accent, palette.light, palette.ink];
  for (let y = 125; y < FLOOR; y += 250) {
    for (const x of across(250)) {
      // Light is kept out of the grounds because the eye motif is painted in it and would vanish.
      const ground = random.pick(colours.filter((colour) => colour !== palette.light));
      // Quarter turns keep the squares on the grid. At scale 1.25 a tile of 202 becomes 252.5 wide
      // on a pitch of 250, so neighbours overlap slightly.
      pen.at({ x, y, scale: 1.25, angle: (random.integer(0, 3) * TURN) / 4 }, () => {
        pen.box(-101, -101, 202, 202, ground);
        if (random.chance(0.22)) {
          pen.fill('M-88 0Q0 -100 88 0Q0 100 -88 0', palette.light);
          pen.disc(random.between(-22, 22), 0, 32, palette.ink);
        } else pen.fill(random.pick(TILE_MOTIFS), random.pick(colours.filter((colour) => colour !== ground)));
      });
    }
  }
};

export const fairground: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 820);
  sun(stage, 0, 450, 170);
  ridge(stage, rolling(random, 810, 26), 0.35);
  const steel = depth(palette, 0.85);
  pen.stroke(`${circle(0, 450, 310)}${circle(0, 450, 250)}`, 7, steel);
  // Fourteen is even, so the alternating colours also differ where the ring closes.
  for (let spoke = 0; spoke < 14; spoke++) {
    const [x, y] = polar((spoke * TURN) / 14, 310);
    pen.stroke(`M0 450l${x} ${y}`, 4, steel);
    pen.fill(`M${x - 32} ${y + 470}l32 -22l32 22v10a32 32 0 0 1 -64 0Z`, spoke % 2 ? palette.accent : palette.light);
    pen.glow(x * 0.8, 450 + y * 0.8, 26, palette.light, 1);
  }
  pen.stroke('M-150 920L0 450L150 920', 18, palette.ink);
  for (const x of [-560, 540]) {
    // Widest first: each narrower shape covers the middle of the one before, leaving stripes up to
    // 54 wide on either side.
    for (const [stripe, half] of [190, 136, 82, 28].entries()) {
      pen.fill(
        `M${x} 640Q${x + half * 0.3} 740 ${x + half} 790V930H${x - half}V790Q${x - half * 0.3} 740 ${x} 640`,
        stripe % 2 ? palette.light : palette.accent,
      );
    }
    pen.fill(`M${x - 190} 790h380v140h-380Z`, fade(palette.ink, 0.35));
  }
  ridge(stage, rolling(random, 905, 8), 1);
};

export const kite: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 760);
  sun(stage, -120, 660, random.between(130, 210));
  for (const layer of [0, 1, 2]) ridge(stage, rolling(random, 740 + layer * 70, 36), 0.18 + layer * 0.2);
  // Kept as a function so that each figure can stand at the ground height under its own x.
  const meadow = knoll(850, 140, 620);
  ridge(stage, meadow, 1);
  silhouette(stage, 'woman', -190, meadow(-190), 220);
  silhouette(stage, 'person', -80, meadow(-80), 140);
  pen.stroke('M-60 786Q120 620 190 270', 2.5, palette.ink);
  pen.at({ x: 190, y: 260, angle: random.between(0.3, 0.7) }, () => {
    pen.stroke('M0 160q50 60 0 120t10 130', 7, palette.accent);
    pen.fill('M0 -120L100 -20L0 160L-100 -20Z', palette.accent);
    // The outline crosses itself at (0, -20), so it fills two diagonal quarters and leaves the
    // accent colour in the other two.
    pen.fill('M0 -120V160L-100 -20H100Z', mix(palette.light, palette.accent, 0.1));
  });
};
