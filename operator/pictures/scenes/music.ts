/*
 * Paints four music pictures. Each lays a background first, three of them with the shared studio
 * wall and the other with its own band, then stacks shapes so that later ones cover earlier ones.
 * Tilted subjects are drawn in a local frame set by pen.at, so their parts turn together about its
 * origin.
 */
import { fade, mix } from '../art/colour';
import { silhouette } from '../art/figures';
import type { Point } from '../art/Pen';
import { circle, outline } from '../art/Pen';
import { beam, motes } from '../art/sky';
import type { Scene } from '../art/stage';
import { across, band, depth, FLOOR } from '../art/stage';
import { rolling } from '../art/terrain';
import { studioWall } from './studio';

export const concert: Scene = (stage) => {
  const { pen, palette, random } = stage;
  studioWall(stage);
  pen.glow(0, 560, 560, palette.light, 0.9);
  for (const x of across(220)) {
    // Alternates the lamps: 0 and 440 leave no remainder and take light, while 220 takes accent.
    const colour = x % 440 ? palette.accent : palette.light;
    beam(stage, { x, y: 90, angle: x / 1500 + random.between(-0.2, 0.2) }, 150, colour);
    pen.glow(x, 90, 90, colour, 0.9);
    pen.disc(x, 90, 15, palette.light);
  }
  band(pen, 740, FLOOR, pen.downwards(740, 900, palette.land, palette.horizon));
  silhouette(stage, random.pick(['woman', 'person']), 0, 740, 330);
  pen.stroke('M-80 740V500L-36 452', 5, palette.ink);
  motes(stage, 40, 120, palette.light);
  for (const [level, nearness] of [
    [860, 0.75],
    [950, 1],
  ] as const) {
    const colour = depth(palette, nearness);
    // Bodies are 96 wide on a pitch of 74, both scaled alike, so shoulders overlap and close the
    // row. The farther row has to come first.
    for (const x of across(74 * nearness)) {
      pen.at({ x, y: level + random.between(-18, 18), scale: nearness }, () => {
        pen.disc(0, 0, 26, colour);
        pen.box(-48, 24, 96, 500, colour, 34);
        if (random.chance(0.4)) pen.stroke(`M34 50L56 -20L${random.between(30, 80)} -95`, 17, colour);
      });
    }
  }
};

export const record: Scene = (stage) => {
  const { pen, palette, random } = stage;
  band(pen, 0, FLOOR, pen.downwards(0, FLOOR, palette.sky, palette.zenith));
  pen.at({ y: 470, angle: random.between(-0.7, -0.2) }, () => {
    for (const [index, colour] of [palette.horizon, palette.accent, palette.land, palette.light].entries()) {
      pen.box(-1700, index * 70 - 140, 3400, 71, colour);
    }
    pen.disc(8, 26, 345, fade(palette.ink, 0.3));
    pen.disc(0, 0, 340, mix(palette.ink, '#000000', 0.5));
    // Grooves run from radius 140 to 322, between the label at 115 and the rim.
    for (let groove = 140; groove < 330; groove += 14) pen.stroke(circle(0, 0, groove), 2, fade(palette.light, 0.12));
    pen.inside(circle(0, 0, 332), () => {
      // Each path crosses itself at the centre, giving two opposite wedges. The three widths
      // overlap, so the sheen is strongest in the middle; their corners pass the rim, hence the
      // clip.
      for (const spread of [40, 80, 130])
        pen.fill(`M${-spread} -340h${2 * spread}L${-spread} 340h${2 * spread}Z`, fade(palette.light, 0.07));
    });
    pen.disc(0, 0, 115, palette.accent);
    pen.fill('M-115 0a115 115 0 0 0 230 0Z', palette.horizon);
    pen.disc(0, 0, 12, palette.ink);
    pen.disc(430, -170, 48, palette.ink);
    pen.stroke('M430 -210V40L250 170', 14, palette.light);
    pen.stroke('M256 166L206 202', 36, palette.light);
  });
};

export const soundWaves: Scene = (stage) => {
  const { pen, palette, random } = stage;
  studioWall(stage);
  const loudness = rolling(random, 1.3, 0.6, 0.7);
  const paint = pen.downwards(180, 800, palette.accent, palette.light, palette.horizon);
  for (const x of across(38)) {
    // The 14 keeps quiet bars visible, and the exponential shrinks the outer ones: at x 560 the
    // swing keeps about 37% of its size.
    const reach = 14 + Math.abs(loudness(x * 3)) * 170 * Math.exp(-((x / 560) ** 2));
    pen.box(x - 10, 490 - reach, 20, 2 * reach, paint, 10);
  }
  const phase = random.between(0, 6);
  for (let strand = 0; strand < 14; strand++) {
    const wave = across(24).map(
      (x): Point => [x, 520 + Math.sin(x / 260 + phase + strand * 0.09) * (120 + strand * 16)],
    );
    pen.stroke(outline(wave), 2, fade(palette.accent, 0.3));
  }
};

export const piano: Scene = (stage) => {
  const { pen, palette, random } = stage;
  studioWall(stage);
  pen.at({ y: 600, angle: random.between(-0.35, -0.15) }, () => {
    // Carries the row on by keys 14 and 15 steps out on each side (14 * 96 = 1344).
    const keys = [...across(96), ...[1344, 1440, -1344, -1440]];
    pen.box(-1600, -30, 3200, 1100, palette.ink);
    for (const x of keys) {
      const isStruck = random.chance(0.3);
      const colour = random.pick([palette.accent, palette.horizon]);
      if (isStruck) pen.box(x, -720, 90, 690, pen.downwards(random.between(-700, -300), -30, fade(colour, 0), colour));
      pen.box(
        x,
        0,
        90,
        380,
        pen.downwards(0, 380, mix(palette.light, palette.sky, 0.3), isStruck ? colour : palette.light),
        10,
      );
    }
    // Runs after all the white keys, because a black one straddles the gap to the left of x.
    // Remainders 0 and 3 get none, which leaves groups of two and three. Adding 70 keeps the
    // remainder from going negative: x = -384 gives 66 % 7 = 3, whereas -4 % 7 is -4 and would
    // miss.
    for (const x of keys) if (![0, 3].includes((x / 96 + 70) % 7)) pen.box(x - 31, -10, 56, 240, palette.ink, 8);
  });
  motes(stage, 30, 60, palette.light);
};
