/*
 * Paints five pictures of the sea. Four begin with a common bay of sky, sun, coasts and water,
 * then add their subject; the fifth is under water and fills the stage with its own gradient.
 * Paint order sets depth, and where a foreground ridge is used it comes late, to hide the feet of
 * what stands behind it. y grows downwards, so a smaller value is higher up.
 */
import { fade, mix } from '../art/colour';
import { couple } from '../art/figures';
import { beam, birds, sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, depth, FLOOR, scatter } from '../art/stage';
import { knoll, ridge, rolling, water } from '../art/terrain';

function bay(stage: Stage, sunX: number, sunY: number): void {
  sky(stage, 660);
  sun(stage, sunX, sunY, stage.random.between(120, 210));
  for (const nearness of [0.22, 0.42]) {
    const coast = rolling(stage.random, 130, 50, 0.45);
    // Coasts rise only towards the sides. With nearness 0.22 the factor stays 0 until |x| is about
    // 205, leaving the line at 690, below the water's edge at 670 and so covered by it. With 0.42
    // that opening reaches about 391.
    ridge(stage, (x) => 690 - coast(x) * Math.max(0, Math.abs(x) / 620 - nearness * 1.5), nearness);
  }
  water(stage, 670, sunX);
}

export const sailing: Scene = (stage) => {
  const { pen, palette } = stage;
  bay(stage, -130, 520);
  pen.at({ x: 110, y: 810, angle: 0.04 }, () => {
    pen.fill(
      'M0 -50V-480Q130 -280 180 -50Z',
      pen.downwards(-480, -50, palette.light, mix(palette.light, palette.sky, 0.5)),
    );
    pen.fill('M-12 -430Q-150 -240 -185 -44Q-90 -72 -22 -50Q-50 -240 -12 -430', palette.accent);
    pen.stroke('M-4 -20V-495', 6, palette.ink);
    pen.fill('M-205 -34Q0 -16 195 -30L165 16H-140Z', palette.ink);
  });
  for (const row of [0, 1, 2, 3, 4]) pen.oval(120, 834 + row * 18, 170 - row * 28, 6, fade(palette.ink, 0.4));
  birds(stage, -330, 260);
};

export const tallShip: Scene = (stage) => {
  const { pen, palette } = stage;
  bay(stage, 0, 450);
  pen.at({ y: 800, angle: -0.03 }, () => {
    for (const [x, scale] of [
      [-150, 0.75],
      [0, 1],
      [145, 0.82],
    ] as const) {
      pen.at({ x, y: -40, scale }, () => {
        pen.stroke('M0 0V-500', 7, palette.ink);
        pen.fill('M0 -500l70 14l-70 16Z', palette.accent);
        for (const [y, half] of [
          [-190, 80],
          [-325, 64],
          [-440, 46],
        ] as const) {
          // The relative steps add up to zero, closing the sail on its start. Its drop is half +
          // 55: the lowest runs from -190 to -55, and the next ends at -206, leaving a gap of 16.
          pen.fill(
            `M${-half} ${y}H${half}q34 60 6 ${half + 55}q${-half} -30 ${-2 * half} 0q20 -70 -6 ${-half - 55}`,
            depth(palette, 0.82),
          );
        }
      });
    }
    pen.stroke('M210 -50L360 -115L145 -430M-250 -100L-150 -400', 3, palette.ink);
    // Comes after the masts in order to cover their feet at y -40.
    pen.fill('M-260 -105H-170V-62Q20 -36 250 -78Q225 0 180 22H-205Q-250 -30 -260 -105', palette.ink);
  });
  // In the first row crests are sharp at 796 and troughs round at 830. The layer term shifts each
  // row sideways, so the crests do not line up.
  for (const layer of [0, 1, 2])
    ridge(stage, (x) => 830 + layer * 75 - 34 * (1 - Math.abs(Math.sin(x / 75 + layer * 2))), 0.6 + layer * 0.2);
};

export const lighthouse: Scene = (stage) => {
  const { pen, palette, random } = stage;
  bay(stage, -480, 560);
  for (const angle of [1.66, -1.48]) beam(stage, { x: 0, y: 275, angle }, 170, palette.light);
  // One path serves as fill, clip and shading, so the stripes, which are wider than the tower, are
  // cut to its slanting sides.
  const tower = 'M-36 320H36L64 720H-64Z';
  pen.fill(tower, palette.light);
  pen.inside(tower, () => {
    for (const y of [380, 510, 640]) pen.box(-70, y, 140, 65, palette.accent);
    pen.fill(tower, pen.gradient([-50, 0], [60, 0], [fade(palette.ink, 0.05), fade(palette.ink, 0.7)]));
  });
  pen.box(-26, 248, 52, 58, palette.light);
  pen.fill('M-40 250L0 206L40 250ZM-54 304H54L40 326H-40Z', palette.ink);
  pen.glow(0, 276, 190, palette.light, 0.9);
  const [cliff, crags] = [knoll(700, 560, 400), rolling(random, 0, 20, 0.6)];
  // With y growing downwards, Math.max acts as a ceiling: rock that would rise above 700 is cut to
  // a level top, and the tower's foot at 720 sinks into it.
  ridge(stage, (x) => Math.max(700, cliff(x - 30) - 40 + crags(x * 2)), 1);
  birds(stage, 340, 440);
};

export const beach: Scene = (stage) => {
  const { pen, palette, random } = stage;
  bay(stage, 0, 560);
  for (const [x, top, lean] of [
    [-470, 250, 190],
    [-640, 430, -50],
    [560, 340, -160],
  ] as const) {
    pen.fill(`M${x - 20} 1000Q${x} 560 ${x + lean - 6} ${top}h14Q${x + 26} 560 ${x + 24} 1000Z`, palette.ink);
    for (const side of [-1, 1]) {
      for (const angle of [-1, -0.5, 0, 0.5, 1]) {
        // The scale below mirrors the frond but not the rotation set here, so the angle has to
        // take the same sign for both sides to fan out alike.
        pen.at(
          { x: x + lean, y: top, scale: random.between(0.8, 1.1), angle: side * (angle + random.between(-0.15, 0.15)) },
          () => {
            pen.context.scale(side, 1);
            pen.fill('M0 0Q120 -80 240 50L196 22L194 36L160 4L154 22L122 -8L112 12L84 -10L72 10L48 -6Z', palette.ink);
          },
        );
      }
    }
  }
  ridge(stage, rolling(random, 915, 8), 1);
  couple(stage, 922, 210);
};

export const whale: Scene = (stage) => {
  const { pen, palette, random } = stage;
  band(
    pen,
    0,
    FLOOR,
    pen.downwards(-60, 1050, mix('#5fe0d8', palette.horizon, 0.3), mix('#0b6fa3', palette.land, 0.4), palette.ink),
  );
  pen.glow(-100, -40, 760, palette.light, 0.8);
  for (const ray of [-3, -2, -1, 0, 1, 2, 3])
    beam(stage, { x: ray * 70 - 100, y: -260, angle: -ray * 0.22 }, random.between(30, 100), palette.light);
  for (const place of scatter(stage, 70, 560, 820)) {
    pen.at({ ...place, scale: random.between(0.5, 1.2) }, () =>
      pen.fill('M-18 0Q0 -12 14 -1L24 -8V8L14 1Q0 12 -18 0', fade(palette.accent, 0.75)),
    );
  }
  pen.at({ y: 450, angle: random.between(0.05, 0.3) }, () => {
    const body =
      'M-360 -20Q-330 -105 -130 -100Q60 -92 130 -48L160 -62L172 -34Q250 -10 296 -52Q280 -100 300 -132Q336 -108 334 -78Q372 -92 404 -66Q372 -38 326 -36Q260 66 60 92Q-270 130 -360 -20';
    pen.fill(body, pen.downwards(-110, 90, depth(palette, 0.62), palette.ink));
    pen.inside(body, () => {
      for (const pleat of [0, 16, 32, 48, 64])
        pen.stroke(`M-360 ${pleat - 12}Q-200 ${pleat + 50} -20 ${pleat + 60}`, 7, fade(palette.light, 0.4));
    });
    pen.fill('M-130 50Q-100 190 40 230Q-10 140 -50 50Z', palette.ink);
    pen.disc(-200, -4, 6, palette.light);
  });
  ridge(stage, rolling(random, 900, 36, 0.5), 0.8);
  for (const x of across(46).filter((place) => Math.abs(place) > 330)) {
    const reach = random.between(30, 130);
    // Each t mirrors the previous bend, so the weed sways in three pieces and stands 3 * reach
    // tall, from 90 to 390. Its roots at 1020 go behind the ridge drawn next.
    pen.stroke(`M${x} 1020q-36 ${-reach / 2} 0 ${-reach}t0 ${-reach}t0 ${-reach}`, 12, palette.ink);
  }
  ridge(stage, rolling(random, 980, 20), 1);
};
