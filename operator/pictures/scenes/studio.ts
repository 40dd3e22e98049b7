/*
 * Paints indoor and broadcasting pictures: a dotted globe and a price chart on a shared studio
 * wall, and a mast that sends out rings above a town. Each scene lays its background first and
 * then works forwards, since later shapes cover earlier ones.
 */
import { fade, mix } from '../art/colour';
import type { Point } from '../art/Pen';
import { circle, outline, polar, TURN } from '../art/Pen';
import { sky } from '../art/sky';
import type { Scene, Stage } from '../art/stage';
import { across, band, EDGE, FLOOR } from '../art/stage';
import { rolling } from '../art/terrain';
import { houses } from './cities';

export function studioWall({ pen, palette }: Stage): void {
  band(pen, 0, FLOOR, pen.downwards(0, 1100, palette.zenith, palette.sky, palette.ink));
  pen.glow(0, 470, 950, palette.horizon, 0.55);
}

export const globe: Scene = (stage) => {
  const { pen, palette, random } = stage;
  studioWall(stage);
  for (const y of [250, 330, 640, 730]) {
    const x = random.between(-EDGE, 0);
    // The streak fades out at both ends. Of the four heights only 640 divides by 20, so that one
    // alone gets the accent colour.
    const streak = pen.gradient(
      [x, 0],
      [x + 1500, 0],
      [0, 0.55, 0].map((opacity) => fade(y % 20 ? palette.horizon : palette.accent, opacity)),
    );
    pen.box(x, y, 1500, random.between(6, 46), streak);
  }
  pen.at({ y: 480, angle: 0.3 }, () => {
    pen.glow(0, 0, 560, palette.light, 0.8);
    pen.disc(
      0,
      0,
      310,
      pen.gradient([-220, -220], [220, 260], [mix(palette.sky, palette.horizon, 0.45), palette.land, palette.ink]),
    );
    const [eastward, southward] = [rolling(random, 0, 1, 0.55), rolling(random, 0, 1, 0.55)];
    // Stops short of the poles at about 1.57 either way. Beyond them girth would be negative, the
    // step of the inner loop too, and that loop would never end.
    for (let latitude = -1.45; latitude < 1.5; latitude += 0.058) {
      const [girth, y] = polar(latitude, 304);
      // Dividing by girth keeps dots about 18 apart in every row: the step is about 0.06 near the
      // equator, and about 0.49 in the outermost rows.
      for (let longitude = -1.5; longitude < 1.5; longitude += 18 / girth) {
        const isLand = eastward(longitude * 700 + latitude * 240) + southward(latitude * 800 - longitude * 260) > 0.1;
        // Dots shrink as the surface turns away from the viewer. The root makes their area, not
        // their radius, follow the two cosines.
        const radius = (isLand ? 7 : 2.2) * Math.sqrt((Math.cos(longitude) * girth) / 304);
        pen.disc(Math.sin(longitude) * girth, y, radius, fade(palette.light, isLand ? 0.92 : 0.4));
      }
    }
    for (const radius of [350, 400, 470]) {
      const start = random.between(0, TURN);
      pen.stroke(circle(0, 0, radius), 1.5, fade(palette.light, 0.25));
      // The arc spans 1.3 radians, less than half a turn, so the large-arc flag stays 0. A point
      // in a template prints as "x,y".
      pen.stroke(`M${polar(start, radius)}A${radius} ${radius} 0 0 1 ${polar(start + 1.3, radius)}`, 9, palette.accent);
    }
  });
};

export const markets: Scene = (stage) => {
  const { pen, palette, random } = stage;
  studioWall(stage);
  for (const line of across(100))
    pen.stroke(`M${line} 0V${FLOOR}M${-EDGE} ${line}H${EDGE}`, 1.5, fade(palette.light, 0.08));
  // A smaller y is higher, so prices tend to rise to the right: about 470 at x = 0 and 360 at 500,
  // give or take 85.
  const prices = across(100).map((x): Point => [x, 470 - x * 0.22 + random.between(-85, 85)]);
  for (const [x, y] of prices)
    pen.box(x - 32, y + 90, 64, FLOOR, pen.downwards(y, 1050, palette.horizon, fade(palette.sky, 0)), 8);
  pen.stroke(outline(prices), 30, fade(palette.accent, 0.18));
  pen.stroke(outline(prices), 9, palette.accent);
  for (const [x, y] of prices) pen.disc(x, y, 12, palette.light);
};

export const transmitter: Scene = (stage) => {
  const { pen, palette } = stage;
  sky(stage, 900);
  for (const ring of [1, 2, 3, 4, 5, 6, 7]) {
    // The discs overlap, so their faint colour adds up towards the middle, which all seven cover.
    pen.disc(0, 330, ring * 120, fade(palette.horizon, 0.07));
    pen.stroke(circle(0, 330, ring * 120), 5, fade(palette.light, 0.6 / ring));
  }
  pen.glow(0, 330, 340, palette.light, 0.8);
  for (const nearness of [0.3, 0.6]) houses(stage, 980, nearness, () => 440 - nearness * 260);
  pen.fill('M0 90L9 280H14L20 700L52 1100H-52L-20 700L-14 280H-9ZM-50 300H50L84 336L46 384H-46L-84 336Z', palette.ink);
  pen.box(-64, 328, 128, 13, palette.accent, 6);
  // Drawn after the mast so that these houses stand in front of its foot.
  houses(stage, 1120, 0.95, () => 260);
};
