/*
 * Paints the scenes of legend, each with one large building or creature outlined against the sun.
 * Distant ridges come first, then the subject, then a near hill that buries its base; lone figures
 * are added on top. Buildings are made of repeated parts whose size and place follow from a loop
 * value, so the numbers of one part often have to fit those of the next.
 */
import { fade, mix } from '../art/colour';
import { silhouette } from '../art/figures';
import { birds, motes, sky, sun } from '../art/sky';
import type { Scene } from '../art/stage';
import { band, depth, FLOOR } from '../art/stage';
import { knoll, peak, ridge, rolling, woodedRidge } from '../art/terrain';
import { dunes } from './drylands';

export const castle: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 720);
  sun(stage, random.between(-90, 90), 390, random.between(210, 280));
  for (const x of [-900, -520, 560, 940]) peak(stage, x, random.between(400, 520), 800, 0.3);
  ridge(stage, rolling(random, 770, 24), 0.25);
  const stone = depth(palette, 0.82);
  pen.box(-200, 610, 400, 200, stone);
  for (let x = -200; x < 200; x += 28) pen.box(x, 596, 16, 16, stone);
  for (const x of [-200, 200, -125, 125, -60, 65, 0]) {
    // Towers get lower towards the sides: before the random shift the middle one starts at y 310
    // and the outer ones at 530.
    const top = 310 + Math.abs(x) * 1.1 + random.between(-45, 45);
    // The roof juts out 14 beyond each wall and ends 110 above `top`; the flagpole below starts 10
    // under that tip, so the two join.
    pen.fill(`M${x - 27} 800V${top + 20}l-9 -20h-5l41 -110l41 110h-5l-9 20V800Z`, stone);
    pen.fill(`M${x - 1} ${top - 100}v-44l40 11l-37 11v22Z`, stone);
    pen.box(x - 6, top + 34, 12, 28, palette.accent, 6);
  }
  pen.glow(0, 690, 110, palette.accent, 0.6);
  pen.fill('M-22 716V676a22 22 0 0 1 44 0V716Z', palette.accent);
  const [rock, crags] = [knoll(700, 260, 430), rolling(random, 0, 10, 0.65)];
  // The limit of 714 keeps the rock from rising over the gate, whose sill is at 716. Without it
  // the rock would reach about 670 in the middle and hide most of the doorway. Its tone equals
  // that of the walls, so both read as one mass.
  ridge(stage, (x) => Math.max(714, rock(x) - 30 + crags(x * 2)), 0.82);
  woodedRidge(stage, rolling(random, 1010, 30), 1, 220);
  birds(stage, 400, 250);
};

export const dragon: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 760);
  sun(stage, 0, 380, random.between(230, 280));
  for (const x of [-800, 760, -380, 400]) peak(stage, x, random.between(480, 600), 900, 0.45);
  ridge(stage, rolling(random, 860, 30, 0.5), 0.5);
  pen.at({ y: 400, angle: random.between(-0.25, 0.05) }, () => {
    // The far wing comes first and in a lighter tone, so that the near wing and the body stand out
    // in front of it.
    pen.fill('M20 0Q40 -110 110 -160L60 -270Q50 -200 -10 -190Q10 -130 -40 -110Q-10 -60 -30 10Z', depth(palette, 0.8));
    pen.fill('M50 10Q10 -80 -10 -170L-270 -220Q-200 -170 -210 -110Q-140 -110 -140 -50Q-80 -50 -70 30Z', palette.ink);
    pen.fill(
      'M-340 30L-310 56Q-240 110 -150 40Q-60 -16 50 -6Q110 4 130 -40Q146 -72 172 -74L150 -104L196 -78L256 -52L252 -42L212 -46L238 -26L184 -38Q164 -30 154 6Q130 56 70 60L84 92L56 84L40 62L-40 62L-70 104L-98 100L-80 58Q-120 56 -160 80Q-250 126 -318 66L-344 66Z',
      palette.ink,
    );
  });
  ridge(stage, knoll(880, 190, 340), 1);
  silhouette(stage, 'wanderer', 0, 880, 170);
  motes(stage, 24, 500, palette.accent);
};

export const temple: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 740);
  sun(stage, random.between(-120, 120), 500, random.between(240, 310));
  for (const layer of [0, 1]) ridge(stage, rolling(random, 720 + layer * 90, 40, 0.42), 0.2 + layer * 0.25);
  const stone = depth(palette, 0.88);
  pen.fill('M-310 440L0 330L310 440V456H290V490H-290V456H-310Z', stone);
  pen.fill('M-210 432L0 358L210 432Z', depth(palette, 0.66));
  // Six columns from -255 to 255. Each narrows from a capital of 58 to a shaft of 34 and widens to
  // 44 at its foot, at y 730, where the first step, starting at 726, covers the end.
  for (let x = -255; x <= 255; x += 102) pen.fill(`M${x - 29} 488h58l-12 20l5 222h-44l5 -222Z`, stone);
  // Each step lies 20 lower and reaches 26 further out on both sides, so the widths are 600, 652
  // and 704.
  for (const step of [0, 1, 2]) pen.box(-300 - step * 26, 726 + step * 20, 600 + step * 52, 60, stone);
  const hill = knoll(770, 200, 760);
  for (const x of [-720, -600, -520, 500, 640, 700]) {
    const height = random.between(190, 330);
    // Rooted 20 below the hill's surface; the ridge drawn afterwards hides the foot.
    pen.fill(`M${x - 12} ${hill(x) + 20}q-40 -110 12 ${-height}q52 ${height - 110} 12 ${height}Z`, palette.ink);
  }
  ridge(stage, hill, 1);
  silhouette(stage, 'wanderer', 0, 726, 110);
  birds(stage, -380, 260);
};

export const pyramids: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 700);
  sun(stage, -230, 330, random.between(90, 150));
  for (const [x, height] of [
    [-520, 230],
    [470, 310],
    [20, 480],
  ] as const) {
    // Pyramids go from the smallest to the largest, so the tallest stands in front. All rest on y
    // 760, which puts the apex of the last one at 280.
    const apex = `M${x} ${760 - height}`;
    pen.fill(
      `${apex}l${height * 1.1} ${height}H${x - height}Z`,
      pen.downwards(280, 800, depth(palette, 0.72), depth(palette, 0.42)),
    );
    const sunlit = pen.downwards(280, 760, mix(palette.horizon, palette.light, 0.5), depth(palette, 0.18));
    // Covers the left of the shaded body with a lit face. For the height of 480 at x 20, the edge
    // between them meets the ground at about 126, while the base runs from -508 to 548.
    pen.fill(`${apex}l${height * 0.22} ${height}H${x - height * 1.1}Z`, sunlit);
    // A course y below the apex is 2.2 y long, exactly the width of the pyramid there, so the
    // lines end on its sides.
    for (let y = 26; y < height; y += 26)
      pen.stroke(`M${x - y * 1.1} ${760 - height + y}h${y * 2.2}`, 1.5, fade(palette.ink, 0.1));
  }
  band(pen, 758, FLOOR, depth(palette, 0.24));
  dunes(stage, 850, 0.42);
  const crest = knoll(900, 120, 700);
  ridge(stage, crest, 1);
  for (const x of [-200, -60]) silhouette(stage, 'camel', x, crest(x) + 2, 120);
};

export const pagoda: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 700);
  sun(stage, -110, 380, random.between(190, 250));
  for (const layer of [0, 1, 2]) {
    const spires = rolling(random, 620 + layer * 120, 70);
    // Reading the curve at three times x squeezes gentle hills into steep spires.
    ridge(stage, (x) => spires(x * 3), 0.14 + layer * 0.2);
  }
  for (const storey of [0, 1, 2, 3, 4]) {
    // Storeys stand at y 830, 721, 618, 521 and 430, with scales falling from 1 to 0.56. The
    // squared term shortens the steps as the storeys shrink; equal steps would leave gaps between
    // the upper ones.
    pen.at({ x: 40, y: 830 - storey * 112 + storey ** 2 * 3, scale: 1 - storey * 0.11 }, () => {
      pen.box(-90, -120, 180, 122, palette.ink);
      for (const x of [-58, -14, 30]) pen.box(x, -54, 28, 40, palette.accent);
      pen.fill('M-195 -98Q-110 -84 -60 -134H60Q110 -84 195 -98Q160 -64 90 -68H-90Q-160 -64 -195 -98', palette.ink);
    });
  }
  // Reaches down to 360, just under the top of the highest roof at about 355, so the spire does
  // not float.
  pen.fill('M32 360L40 240L48 360Z', palette.ink);
  woodedRidge(stage, knoll(825, 200, 520), 1, 200, 330);
  birds(stage, -330, 240);
};
