/*
 * Paints the city scenes. Each one works from back to front, sky and sun first, then rows of
 * houses of growing nearness, then the foreground and its figures, so the order of calls decides
 * what hides what. The coordinates have x 0 in the middle and y growing downwards. Nearly all
 * scenes share `houses`, and shape their skyline through the height function they pass to it;
 * `rooftop` is the common setting of two scenes that differ in weather and figures.
 */
import { fade, mix } from '../art/colour';
import { backlit, couple, silhouette } from '../art/figures';
import { circle } from '../art/Pen';
import { beam, sky, sun } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, depth, EDGE, FLOOR, scatter } from '../art/stage';
import { water } from '../art/terrain';

/** `heightAt` is the height of the tallest house that may stand at an x. */
export function houses(
  { pen, palette, random }: Stage,
  base: number,
  nearness: number,
  heightAt: (x: number) => number,
): void {
  // Nearness sets both the tone and the window pitch, so near houses are larger: the pitch is 18
  // at 0.5 and 25 at 1.
  const colour = depth(palette, nearness);
  const lamp = mix(palette.light, '#ffc45e', 0.6);
  const pitch = 11 + nearness * 14;
  for (let x = -EDGE; x < EDGE; ) {
    const columns = random.integer(3, 6);
    // The extra 0.6 of a pitch is the wall beside the windows. With 4 columns the panes run from
    // 0.55 to 4.03 of a width of 4.6 pitches, which leaves nearly equal margins.
    const width = (columns + 0.6) * pitch;
    // The height is sampled at the middle of the house and only ever reduced, so `heightAt` stays
    // an upper limit for the walls; the roof boxes and masts below may rise above it.
    const top = base - heightAt(x + width / 2) * random.between(0.45, 1);
    // One unit wider than the step to the next house, so that no seam of sky shows between
    // neighbours.
    pen.box(x, top, width + 1, FLOOR - top, pen.downwards(top, base + 60, colour, depth(palette, nearness - 0.14)));
    if (random.chance(0.5)) pen.box(x + width * 0.2, top - pitch * 1.3, width * 0.6, pitch * 1.4, colour);
    if (random.chance(0.22)) pen.fill(`M${x + width / 2 - 6} ${top}l6 ${-pitch * 6}l6 ${pitch * 6}`, colour);
    // Rows further off than 0.3 get no lit windows at all.
    const litShare = nearness < 0.3 ? 0 : random.between(0.08, 0.45);
    for (let y = top + pitch; y < base - pitch; y += pitch * 1.3) {
      for (let column = 0; column < columns; column++) {
        if (!random.chance(litShare)) continue;
        pen.box(x + (column + 0.55) * pitch, y, pitch * 0.48, pitch * 0.62, fade(lamp, random.between(0.35, 1)));
      }
    }
    x += width;
  }
}

function rain(stage: Stage): void {
  // Starts above y 0, so that streaks also enter across the top edge.
  for (const { x, y } of scatter(stage, 220, -40, FLOOR))
    stage.pen.stroke(`M${x} ${y}l-12 54`, 1.6, fade(stage.palette.light, 0.18));
}

export const skyline: Scene = (stage) => {
  const { pen, palette, random } = stage;
  const sunX = random.between(-220, 220);
  sky(stage, 720);
  sun(stage, sunX, 330, random.between(110, 190));
  // Far rows may be taller than near ones and so show above them: 558 in the middle at nearness
  // 0.22, but 382 at 0.85. The divisor halves these limits at x 760 on either side.
  for (const nearness of [0.22, 0.5, 0.85])
    houses(stage, 770, nearness, (x) => (620 - nearness * 280) / (1 + (x / 760) ** 2));
  water(stage, 770, sunX);
  // Covers the line at 770 where houses and water meet.
  band(pen, 760, 776, palette.ink);
  for (const x of across(60)) pen.glow(x, 760, 18, palette.light, 0.9);
};

export const bridge: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 720);
  sun(stage, 0, 430, random.between(120, 180));
  for (const nearness of [0.18, 0.36]) houses(stage, 780, nearness, () => 330 - nearness * 300);
  water(stage, 780, 0);
  // The cable peaks at y 240 over the towers at x 320 and -320. Between them it sags to 660 at x
  // 0, passing 555 at x 160; outside it comes down to 660 at x 1200.
  const cableAt = (x: number) => 660 - 420 * (1 - Math.abs(Math.abs(x) - 320) / (Math.abs(x) < 320 ? 320 : 880)) ** 2;
  for (const x of across(32)) {
    pen.stroke(`M${x} 700V${cableAt(x)}`, 2, palette.ink);
    // Each piece ends at the height where the next one starts, 32 further on, so the straight
    // pieces join into a curve.
    pen.stroke(`M${x} ${cableAt(x)}L${x + 32} ${cableAt(x + 32)}`, 6, palette.ink);
    pen.glow(x, cableAt(x), 16, palette.light, 1);
  }
  for (const x of [-320, 320]) pen.fill(`M${x - 13} 215h26l10 640h22v30h-90v-30h22Z`, palette.ink);
  band(pen, 695, 720, palette.ink);
};

function rooftop(stage: Stage): void {
  const { pen, palette, random } = stage;
  sky(stage, 800);
  sun(stage, 0, 500, random.between(220, 290));
  // The limit grows with the distance from the middle, which keeps a gap in the skyline behind the
  // figures.
  for (const nearness of [0.22, 0.45, 0.72])
    houses(stage, 960, nearness, (x) => 250 - nearness * 150 + Math.abs(x) * 0.5);
  // The roof's top edge is at y 790, the level both scenes pass for their figures; move them
  // together.
  pen.fill(`M-330 790H260V822H236V${FLOOR}H-306V822H-330Z`, palette.ink);
  pen.stroke('M-240 790V610M-280 640H-200M-268 668H-212', 5, palette.ink);
}

export const vigil: Scene = (stage) => {
  // The rain comes before the figure, so no streak crosses it.
  for (const draw of [rooftop, rain]) draw(stage);
  silhouette(stage, 'detective', 0, 790, 310);
};

export const rendezvous: Scene = (stage) => {
  rooftop(stage);
  couple(stage, 790, 280);
};

export const pursuit: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 820);
  sun(stage, 0, 380, random.between(190, 250));
  for (const nearness of [0.25, 0.5]) houses(stage, 960, nearness, (x) => 420 + Math.abs(x) * 0.25);
  // The beam must come before the helicopter, which then covers its source. The point 70, 410 is
  // about 58, 42 in the helicopter's own units, at its belly: (410 - 360) / 1.2 is 42.
  beam(stage, { x: 70, y: 410, angle: -0.3 }, 260, palette.light);
  pen.at({ y: 360, angle: random.between(0.05, 0.2), scale: 1.2 }, () => {
    pen.fill(
      'M-50 -40H50Q120 -26 128 20Q122 48 60 48H-20Q-60 40 -84 4L-230 -8L-256 -62H-240L-216 -26L-80 -28Z',
      palette.ink,
    );
    pen.fill('M56 -28Q100 -18 112 12H56Z', palette.horizon);
    pen.stroke('M10 -40V-66M-30 72H100l16 -10M0 48V72M66 48V72', 6, palette.ink);
    pen.oval(10, -68, 220, 5, fade(palette.ink, 0.8));
  });
  // Drawn last as the foreground, lowest in the middle so that the view stays open there.
  houses(stage, 1150, 0.95, (x) => 300 + Math.abs(x) * 0.4);
};

export const alley: Scene = (stage) => {
  const { pen, palette, random } = stage;
  sky(stage, 700);
  houses(stage, 720, 0.22, () => 430);
  pen.glow(0, 640, 620, palette.light, 0.9);
  band(pen, 720, FLOOR, pen.downwards(720, 1080, palette.horizon, palette.land, palette.ink));
  for (const side of [-1, 1]) {
    for (const block of [0, 1, 2, 3, 4]) {
      // Blocks run from far to near at 170, 255, 383, 574 and 861 from the middle. Each wall
      // reaches 1.51 times its start, just past the start of the next, so no gap opens.
      const far = 170 * 1.5 ** block;
      const roof = random.between(1.5, 2.3);
      // Gives a wall in perspective. Heights are multiplied by the distance from the middle, so
      // all edges run towards the point 0, 680. A roof of 2 is at y 340 at distance 170 and at y
      // 170 at distance 255.
      const wall = (from: number, to: number, high: number, low: number) =>
        `M${side * from} ${680 - from * high}L${side * to} ${680 - to * high}V${680 - to * low}L${side * from} ${680 - from * low}Z`;
      pen.fill(wall(far, far * 1.51, roof, -0.26), depth(palette, 0.4 + block * 0.15));
      for (const bay of [1.08, 1.28]) {
        // Stopping 0.3 below the roof keeps the top pane, 0.15 high, within the wall.
        for (let sill = 0.1; sill < roof - 0.3; sill += 0.28) {
          const glass = random.chance(0.3) ? fade(palette.accent, 0.85) : fade(palette.horizon, 0.12);
          pen.fill(wall(far * bay, far * (bay + 0.09), sill + 0.15, sill), glass);
        }
      }
    }
  }
  pen.stroke('M270 900V380q0 -50 -60 -44', 10, palette.ink);
  pen.glow(206, 350, 170, palette.light, 0.9);
  pen.disc(206, 350, 14, palette.light);
  backlit(stage, 'detective', 860, 330);
  // Here the rain comes last and falls in front of the figure too.
  rain(stage);
};

export const doorway: Scene = (stage) => {
  const { pen, palette, random } = stage;
  band(pen, 0, FLOOR, pen.downwards(0, 760, palette.zenith, palette.land));
  pen.glow(0, 500, 900, palette.horizon, 0.6);
  band(pen, 760, FLOOR, palette.ink);
  const opening = random.pick([
    'M-140 760V190H140V760Z',
    'M-160 760V320a160 160 0 0 1 320 0V760Z',
    'M-160 760L-80 440a150 150 0 1 1 160 0L160 760Z',
  ]);
  pen.fill(opening, pen.downwards(160, 760, palette.horizon, palette.light));
  // Clipped to the opening, with the base at 780 below the sill at 760, so the feet of the houses
  // stay hidden.
  pen.inside(opening, () => houses(stage, 780, 0.16, () => 260));
  pen.fill(`M-150 760H150L760 ${FLOOR}H-860Z`, pen.downwards(760, 1150, palette.horizon, fade(palette.sky, 0.15)));
  backlit(stage, random.pick(['detective', 'woman', 'person']), 764, 330);
};

export const vertigo: Scene = (stage) => {
  const { pen, palette, random } = stage;
  const [twist, isRound] = [random.between(0.1, 0.2), random.chance(0.5)];
  band(pen, 0, FLOOR, palette.ink);
  // Sixteen shapes, each 0.87 times the size of the one before and turned further, form a shaft.
  // The last is about 0.12 of the first, so they must be drawn from the largest to the smallest.
  for (let step = 0; step < 16; step++) {
    const colour = mix(depth(palette, 1 - step / 15), palette.horizon, step % 2 ? 0.16 : 0);
    // The circle's centre lies 70 off the pivot, because a centred circle would look the same at
    // every angle.
    pen.at({ y: 480, scale: 0.87 ** step, angle: step * twist * (isRound ? 5 : 1) }, () =>
      pen.fill(isRound ? circle(70, 0, 1300) : 'M-1100 -1100H1100V1100H-1100Z', colour),
    );
  }
  pen.glow(0, 480, 420, palette.light, 0.95);
  // With its feet at 160 and a height of 320, the figure turns about its own middle.
  pen.at({ y: 480, angle: random.between(0.5, 2.4) }, () => silhouette(stage, 'detective', 0, 160, 320));
};
