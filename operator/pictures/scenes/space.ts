/*
 * Paints four pictures of space and its travellers. Two open on a starry backdrop and two on an
 * ordinary sky, and a shared routine draws planets at any size. As later shapes cover earlier
 * ones, beams, flames and glows mostly go down before the objects that hide their origin, and
 * ground, smoke or a figure closes the front.
 */
import { fade, mix } from '../art/colour';
import { backlit, silhouette } from '../art/figures';
import { circle } from '../art/Pen';
import { beam, sky, stars } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, FLOOR, scatter } from '../art/stage';
import { knoll, ridge, rolling, woodedRidge } from '../art/terrain';

function cosmos(stage: Stage): void {
  const { pen, palette, random } = stage;
  band(pen, 0, FLOOR, pen.downwards(0, FLOOR, palette.zenith, mix(palette.zenith, palette.sky, 0.7)));
  for (const { x, y } of scatter(stage, 4, 100, 900))
    pen.glow(x, y, 700, random.pick([palette.horizon, palette.sky]), 0.45);
  stars(stage, FLOOR);
}

function planet({ pen, palette, random }: Stage, x: number, y: number, radius: number): void {
  pen.glow(x, y, radius * 1.9, palette.horizon, 0.7);
  // Draws a disc of radius 100 and scales it, so band widths grow with the planet: at radius 255 a
  // stroke of 10 becomes 25.5 wide.
  pen.at({ x, y, scale: radius / 100, angle: -0.3 }, () => {
    pen.disc(0, 0, 100, palette.horizon);
    pen.inside(circle(0, 0, 100), () => {
      // Random steps give between 9 and 24 bands, so the number of random draws differs from
      // picture to picture too.
      for (let level = -110; level < 100; level += random.between(9, 24)) {
        const tint = fade(random.pick([palette.light, palette.accent, palette.sky]), 0.45);
        pen.stroke(`M-110 ${level}Q0 ${level + 26} 110 ${level}`, random.between(4, 16), tint);
      }
    });
    pen.disc(
      0,
      0,
      100.4,
      pen.gradient([-60, -50], [80, 60], [fade(palette.ink, 0), fade(palette.ink, 0.3), fade(palette.ink, 0.95)]),
    );
  });
}

export const ringedPlanet: Scene = (stage) => {
  const { pen, palette, random } = stage;
  // Drawn once, outside the closure, because both halves of the rings must share one tilt.
  const angle = random.between(-0.5, -0.15);
  const rings = (sweep: number) =>
    pen.at({ y: 430, angle }, () => {
      pen.context.scale(1, 0.24);
      for (const [radius, width, opacity] of [
        [360, 40, 0.4],
        [425, 64, 0.75],
        [490, 26, 0.5],
        [530, 10, 0.35],
      ] as const) {
        // Sweep 1 runs from left to right over the top, the far half; 0 runs along the bottom, the
        // near half. The clip ends each at y 0, so the translucent halves do not overlap where
        // they meet.
        const arc = `M${-radius} 0a${radius} ${radius} 0 0 ${sweep} ${2 * radius} 0`;
        pen.inside(`M-600 0H600V${sweep ? -600 : 600}H-600Z`, () =>
          pen.stroke(arc, width, fade(mix(palette.light, palette.accent, 0.3), opacity)),
        );
      }
    });
  cosmos(stage);
  planet(stage, -620, 220, 48);
  // Far half, planet, near half: this order is what makes the rings pass around the planet.
  rings(1);
  planet(stage, 0, 430, 255);
  rings(0);
  ridge(stage, rolling(random, 880, 36, 0.52), 0.6);
  ridge(stage, knoll(900, 130, 420), 1);
  silhouette(stage, 'person', 0, 900, 130);
};

export const launch: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 950);
  planet(stage, 480, 260, 130);
  pen.glow(0, 640, 520, palette.accent, 0.6);
  pen.fill(
    'M-22 500H22Q30 800 110 950H-110Q-30 800 -22 500',
    pen.downwards(500, 900, palette.light, palette.accent, palette.horizon),
  );
  pen.fill('M-40 400L-92 480V540L-36 490H36L92 540V480L40 400Z', palette.accent);
  const hull = pen.gradient([-40, 0], [60, 0], [palette.light, palette.light, palette.sky]);
  pen.fill('M0 130Q92 270 40 500H-40Q-92 270 0 130', hull);
  pen.disc(0, 290, 27, palette.accent);
  pen.disc(0, 290, 18, palette.ink);
  for (const [layer, colour] of [
    mix(palette.light, palette.horizon, 0.5),
    palette.sky,
    palette.land,
    palette.ink,
  ].entries()) {
    const level = 900 + layer * 75;
    const paint = pen.downwards(level - 220, level + 100, mix(colour, palette.horizon, 0.25), colour);
    for (const x of across(95))
      pen.disc(x, level - Math.abs(x) * 0.13 + random.between(0, 40), random.between(65, 115), paint);
    // Fills the space under the puffs. Its edge climbs 150 over 1200, close to the 0.13 slope
    // along which the discs are set.
    pen.fill(`M-1200 ${level - 130}L0 ${level + 20}L1200 ${level - 130}V${FLOOR}H-1200Z`, paint);
  }
};

export const portal: Scene = (stage) => {
  const { pen, palette, random } = stage;
  cosmos(stage);
  const gate = random.pick([circle(0, 440, 290), 'M0 120L330 720H-330Z', 'M0 110L300 430L0 750L-300 430Z']);
  pen.glow(0, 480, 900, palette.horizon, 0.8);
  pen.fill(gate, pen.downwards(150, 760, palette.sky, palette.horizon, palette.light));
  // Four faint strokes pile up along the outline: opacity reaches about 0.43 in the middle 20
  // units and stays at 0.13 near the outer edge.
  for (const width of [90, 60, 36, 20]) pen.stroke(gate, width, fade(palette.accent, 0.13));
  pen.stroke(gate, 9, palette.light);
  const crags = rolling(random, 150, 60, 0.55);
  // The factor is 0 at the centre, so the crags leave the gate clear and reach full height 700 to
  // either side.
  ridge(stage, (x) => 790 - crags(x) * Math.abs(x / 700), 0.72);
  band(pen, 780, FLOOR, pen.downwards(780, 1050, palette.land, palette.ink));
  // The glow is centred just above the floor's edge; the clip keeps it off the gate and lights the
  // floor alone.
  pen.inside(`M-900 780H900V${FLOOR}H-900Z`, () => pen.glow(0, 760, 520, palette.horizon, 0.9));
  backlit(stage, 'wanderer', 830, 210);
};

export const visitors: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 820);
  woodedRidge(stage, rolling(random, 760, 30), 0.4, 90);
  woodedRidge(stage, rolling(random, 860, 20), 0.7, 200, 260);
  pen.fill('M-70 310H70L250 900H-250Z', pen.downwards(310, 900, fade(palette.light, 0.85), fade(palette.accent, 0.25)));
  beam(stage, { x: 0, y: 280, angle: 0 }, 520, palette.accent);
  pen.glow(0, 300, 420, palette.accent, 0.6);
  pen.oval(0, 235, 100, 78, pen.downwards(150, 260, palette.light, palette.horizon));
  pen.oval(0, 280, 290, 56, pen.downwards(225, 310, palette.sky, palette.ink));
  // The square lifts the outer lamps, from 312 in the middle to about 289 at the ends, in keeping
  // with the curved underside of the hull.
  for (const lamp of [-3, -2, -1, 0, 1, 2, 3]) pen.disc(lamp * 72, 312 - lamp * lamp * 2.6, 8, palette.light);
  woodedRidge(stage, knoll(890, 40, 500), 1, 430, 520);
  silhouette(stage, 'person', 0, 890, 190);
};
