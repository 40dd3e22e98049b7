/*
 * Draws a shield with a two-coloured pattern and a single letter on a white disc. Everything is
 * laid out around the shield's centre and scaled once to the picture's height. The seed picks
 * colours and pattern, while the title supplies the letter, or the seed again if there is no
 * title.
 */
import { Random } from '../../random';
import type { PictureSubject } from '../pictureSource';
import { ORIGINAL_SIZES } from '../pictureSource';
import type { Colour } from './colour';
import { WHITE } from './colour';
import { fitText, TYPEFACES } from './lettering';
import { BRAND_COLOURS } from './logo';
import type { Pen } from './Pen';

const SHIELD = 'M-84 -96H84V12Q84 72 0 108Q-84 72 -84 12Z';

/** Laid over the shield, which is 168 wide and 204 high. */
const PATTERNS: readonly ((pen: Pen, colour: Colour) => void)[] = [
  (pen, colour) => pen.box(0, -110, 100, 220, colour),
  (pen, colour) => pen.stroke('M-60 -110V110M0 -110V110M60 -110V110', 30, colour),
  (pen, colour) => pen.stroke('M-110 -65H110M-110 0H110M-110 65H110', 30, colour),
  (pen, colour) => pen.stroke('M-110 -110L110 110', 60, colour),
  (pen, colour) => pen.stroke('M-110 60L0 -50L110 60', 44, colour),
];

/** The sign of a team. */
export function drawCrest(pen: Pen, { seed, title = seed }: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES.crest;
  const random = new Random(seed);
  const [light, dark] = random.pick(BRAND_COLOURS);
  // 230 units fill the height. The shield with its outline takes about 213 of them, which leaves a
  // small margin.
  pen.at({ x: width / 2, y: height / 2, scale: height / 230 }, () => {
    pen.inside(SHIELD, () => {
      pen.box(-100, -110, 200, 220, dark);
      random.pick(PATTERNS)(pen, light);
    });
    pen.stroke(SHIELD, 9, WHITE);
    pen.disc(0, -4, 46, WHITE);
    Object.assign(pen.context, { fillStyle: dark, textAlign: 'center' });
    // Spreading splits by code point, so a character made of two UTF-16 units stays whole. An
    // empty title gives an empty monogram.
    const monogram = [...title.toUpperCase()][0] ?? '';
    fitText(pen.context, monogram, TYPEFACES.round, { width: 70, height: 70, largestSize: 70 }).draw(0, -4);
  });
}
