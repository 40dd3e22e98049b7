/*
 * Paints a character from back to front: ears, body, belly, then the face. Paired parts go through
 * one helper that is called with side -1 and 1. Ear, gaze and mouth are drawn in that order from
 * the caller's generator.
 */
import type { Colour } from './colour';
import { fade, mix, WHITE } from './colour';
import type { Stage } from './stage';

const EARS = [
  'M30 -80Q50 -135 78 -132Q96 -100 88 -45Z',
  'M42 -92a32 32 0 1 1 40 40Z',
  'M18 -90Q14 -175 48 -170Q76 -160 58 -80Z',
  'M30 -90L44 -128a13 13 0 1 1 8 3L40 -86Z',
];

/** A friendly face of radius 100 around the origin, on a body that runs far down. */
export function creature({ pen, palette, random }: Stage, colour: Colour): void {
  const ear = random.pick(EARS);
  const gaze = random.between(-5, 5);
  const shade = mix(colour, palette.ink, 0.2);
  const onBothSides = (draw: (side: number) => void) => {
    for (const side of [-1, 1]) draw(side);
  };
  onBothSides((side) =>
    pen.at({}, () => {
      // The ear paths exist for the right side only; a scale of -1 mirrors them.
      pen.context.scale(side, 1);
      pen.fill(ear, shade);
    }),
  );
  const body = pen.downwards(-100, 260, mix(colour, WHITE, 0.15), colour, shade);
  pen.fill('M-100 0a100 100 0 0 1 200 0L118 700H-118Z', body);
  pen.box(-62, 92, 124, 600, fade(WHITE, 0.25), 62);
  onBothSides((side) => {
    pen.oval(side * 66, 24, 16, 10, fade('#ff4d6d', 0.4));
    pen.oval(side * 36, -16, 24, 27, WHITE);
    // The gaze is not multiplied by the side, so both pupils shift the same way: a gaze of 5 puts
    // them at -28 and 38.
    pen.disc(side * 33 + gaze, -13, 14, palette.ink);
    pen.disc(side * 33 + gaze + 5, -19, 4.5, WHITE);
  });
  if (random.chance(0.4)) {
    pen.stroke('M-22 32Q0 54 22 32', 7, palette.ink);
    return;
  }
  const mouth = 'M-28 28Q0 33 28 28Q26 64 0 64Q-26 64 -28 28';
  pen.fill(mouth, palette.ink);
  // Tongue and teeth reach past the lips, the tongue down to 87 where the mouth ends at 64, so
  // they are confined to its outline.
  pen.inside(mouth, () => {
    pen.disc(0, 68, 19, '#ff6b7f');
    pen.box(-12, 22, 24, 17, WHITE, 4);
  });
}
