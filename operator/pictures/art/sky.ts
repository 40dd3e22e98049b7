/*
 * Paints the sky and what is seen in it: stars or clouds, sun or moon, birds, beams and drifting
 * lights. The backdrop covers the stage down to FLOOR, so sky has to run before anything else that
 * should stay visible. Apart from beam, the functions draw from the stage's one generator, so
 * adding or moving a call changes the random details of whatever follows.
 */
import { fade, mix } from './colour';
import { circle } from './Pen';
import type { Stage } from './stage';
import { band, FLOOR, scatter } from './stage';

/** With stars by night and clouds by day. */
export function sky(stage: Stage, horizonY: number): void {
  const { pen, palette } = stage;
  band(pen, 0, FLOOR, pen.downwards(-40, horizonY, palette.zenith, palette.sky, palette.horizon));
  if (palette.isNight) stars(stage, horizonY * 0.8);
  else clouds(stage, horizonY * 0.7);
}

export function stars(stage: Stage, bottom: number): void {
  const { pen, palette, random } = stage;
  // One star for every 2.5 units of sky: a bottom of 480 gives 192.
  for (const { x, y } of scatter(stage, bottom / 2.5, 0, bottom)) {
    // The fourth power keeps bright stars rare: 0.5 becomes 0.06, and a draw has to exceed about
    // 0.96 to earn the glow below.
    const brightness = random.next() ** 4;
    // The opacity falls to 0 at the bottom, so stars vanish before the horizon. For bright ones it
    // can exceed 1, which fade clamps.
    pen.disc(x, y, 1.2 + 2.4 * brightness, fade(palette.light, (0.55 + brightness) * (1 - y / bottom) ** 0.6));
    if (brightness > 0.85) pen.glow(x, y, 22, palette.light, 0.4);
  }
}

function clouds(stage: Stage, bottom: number): void {
  const { pen, palette, random } = stage;
  const colour = mix(palette.horizon, palette.light, 0.5);
  for (const place of scatter(stage, 9, 110, bottom)) {
    pen.at({ ...place, scale: random.between(0.6, 1.5) }, () => {
      // Nearly transparent at the flat base, so that a cloud has no hard lower edge.
      const paint = pen.downwards(-70, 8, fade(colour, 0.5), fade(colour, 0.06));
      const lift = random.between(45, 80);
      pen.fill(`M-260 0Q-170 -8 -130 -20q30 -34 72 -16q44 ${-lift} 104 -2q42 -14 66 16Q170 -6 280 0Z`, paint);
    });
  }
}

/** A moon by night. */
export function sun({ pen, palette, random }: Stage, x: number, y: number, radius: number): void {
  pen.glow(x, y, radius * 2 + 520, palette.horizon, 0.7);
  pen.glow(x, y, radius * 2.6, palette.light, 0.65);
  if (random.chance(0.5)) for (const halo of [1.3, 1.7, 2.2]) pen.disc(x, y, radius * halo, fade(palette.light, 0.06));
  const rim = mix(palette.light, palette.horizon, 0.4);
  pen.disc(x, y, radius, pen.downwards(y - radius * 0.4, y + radius, palette.light, rim));
  if (!palette.isNight) return;
  // Laid out for a radius of 100. None reaches farther than 70 from the centre, so they stay on
  // the disc at any angle.
  const craters =
    circle(-35, -30, 22) + circle(32, 12, 15) + circle(-8, 48, 11) + circle(24, -52, 8) + circle(-58, 22, 7);
  pen.at({ x, y, scale: radius / 100, angle: random.between(0, 6) }, () => pen.fill(craters, fade(palette.sky, 0.1)));
}

export function birds({ pen, palette, random }: Stage, x: number, y: number): void {
  // The number is drawn once and counted down. Three birds start from offsets 6, -46 and -98.
  for (let index = random.integer(3, 6); index > 0; index--) {
    const place = { x: x + index * 52 - 150, y: y + random.between(-60, 60), scale: random.between(0.6, 1.2) };
    pen.at({ ...place, angle: random.between(-0.4, 0.3) }, () =>
      pen.fill('M-24 -6Q-9 -15 0 -1Q9 -15 24 -9Q9 -7 0 6Q-9 -6 -24 -6', fade(palette.ink, 0.75)),
    );
  }
}

/** A cone of light from a point; at angle 0 it shines straight down. */
export function beam(
  { pen }: Stage,
  from: { x: number; y: number; angle: number },
  spread: number,
  colour: string,
): void {
  // The cone is 14 wide at its source and twice the spread at a distance of 1100, where it has
  // faded to nothing.
  pen.at(from, () => {
    const paint = pen.downwards(0, 1100, fade(colour, 0.5), fade(colour, 0.16), fade(colour, 0));
    pen.fill(`M-7 0H7L${spread} 1100H${-spread}Z`, paint);
  });
}

export function motes(stage: Stage, count: number, top: number, colour: string): void {
  // The lower limit is fixed at 950, so top is expected to lie above it.
  for (const { x, y } of scatter(stage, count, top, 950)) {
    stage.pen.glow(x, y, 22, colour, 0.55);
    stage.pen.disc(x, y, stage.random.between(1.5, 3.5), colour);
  }
}
