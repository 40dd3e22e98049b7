/*
 * Draws a mark with a wordmark to its right, the pair centred as one block. Marks are functions
 * that get a Brand and draw in units around the origin, so they know nothing of the final size or
 * place. The wordmark is measured before anything is painted, because its width decides where the
 * mark goes. Colours, typeface and mark are picked in that order from one seeded generator.
 */
import { Random } from '../../random';
import type { PictureSubject } from '../pictureSource';
import { ORIGINAL_SIZES } from '../pictureSource';
import type { Colour } from './colour';
import { fade, WHITE } from './colour';
import { fitText, TYPEFACES } from './lettering';
import type { Paint, Pen } from './Pen';
import { circle } from './Pen';

/** All bright enough for a dark ground. */
export const BRAND_COLOURS: readonly (readonly [Colour, Colour])[] = [
  ['#ff8a3d', '#f5305c'],
  ['#35d6f5', '#2f6bff'],
  ['#b6e84a', '#12b37a'],
  ['#ff6ec4', '#8a4dff'],
  ['#ffd84d', '#ff8419'],
  ['#4af0c8', '#129ad6'],
  ['#ff6161', '#d91a3c'],
  ['#a99bff', '#5a55f0'],
];

/**
 * Marks in a single tone use paint, a gradient over both colours; those whose parts differ in tone
 * take the colours themselves.
 */
interface Brand {
  readonly pen: Pen;
  readonly colours: readonly [Colour, Colour];
  readonly paint: Paint;
  readonly monogram: string;
}

/**
 * Returns a mark instead of drawing one, so the result can sit in MARKS beside the drawn ones.
 */
function lettered(shape: string): (brand: Brand) => void {
  return ({ pen, paint, monogram }) => {
    pen.fill(shape, paint);
    Object.assign(pen.context, { fillStyle: WHITE, textAlign: 'center' });
    fitText(pen.context, monogram, TYPEFACES.round, { width: 125, height: 140, largestSize: 135 }).draw(0, 0);
  };
}

/** Each fills a radius of 100 around the origin. */
const MARKS: readonly ((brand: Brand) => void)[] = [
  lettered(circle(0, 0, 100)),
  lettered('M-95 -35Q-95 -95 -35 -95H95V35Q95 95 35 95H-95Z'),
  lettered('M0 -104L92 -52V52L0 104L-92 52V-52Z'),
  lettered('M-72 -88H104L72 88H-104Z'),
  ({ pen, colours }) =>
    pen.around(6, (petal) => pen.fill('M8 -8Q-34 -64 16 -102Q66 -58 8 -8', colours[petal % 2 ? 0 : 1])),
  ({ pen, paint }) => {
    pen.stroke('M-62 -78L80 0L-62 78Z', 34, paint);
    pen.fill('M-34 -30L22 0L-34 30Z', WHITE);
  },
  ({ pen, paint }) => {
    // Five bars, 30 wide and 42 apart, run from -99 to 99, which keeps them centred on the origin.
    for (const [index, reach] of [36, 70, 100, 56, 28].entries())
      pen.box(index * 42 - 99, -reach, 30, 2 * reach, paint, 15);
  },
  ({ pen, paint }) => {
    pen.stroke('M60 -60A85 85 0 1 0 85 0M0 -42A42 42 0 1 1 -42 0', 24, paint);
    pen.disc(0, 0, 15, WHITE);
  },
  ({ pen, colours }) => pen.around(3, (lobe) => pen.disc(0, -40, 62, fade(colours[lobe] ?? WHITE, 0.82))),
  ({ pen, paint }) =>
    pen.fill(`M0 -106Q14 -14 106 0Q14 14 0 106Q-14 14 -106 0Q-14 -14 0 -106${circle(66, -66, 17)}`, paint),
  ({ pen, paint }) =>
    pen.inside(circle(0, 0, 100), () =>
      pen.stroke(
        'M-110 -62q55 -44 110 -12t110 -12M-110 12q55 -44 110 -12t110 -12M-110 86q55 -44 110 -12t110 -12',
        50,
        paint,
      ),
    ),
];

const MARK_WIDTH = 180;
const GAP = 30;

export function drawLogo(pen: Pen, { seed, title = '' }: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES.logo;
  const random = new Random(seed);
  const colours = random.pick(BRAND_COLOURS);
  // Round is listed twice to double its chance.
  const face = random.pick([TYPEFACES.round, TYPEFACES.round, TYPEFACES.condensed, TYPEFACES.serif]);
  // The room caps the wordmark at 390, so mark, gap and wordmark together take at most 600.
  const wordmark = fitText(pen.context, title, face, { width: 390, height: 220, largestSize: 130 });
  const left = (width - MARK_WIDTH - GAP - wordmark.width) / 2;

  // The first run of digits wins over the first character: 'Channel 12' gives '12', not 'C'. An
  // empty title gives an empty monogram.
  const monogram = /\d+/.exec(title)?.[0] ?? [...title.toUpperCase()][0] ?? '';
  pen.at({ x: left + MARK_WIDTH / 2, y: height / 2, scale: MARK_WIDTH / 200 }, () =>
    random.pick(MARKS)({ pen, colours, monogram, paint: pen.gradient([-80, -80], [80, 80], colours) }),
  );
  // Has to follow the mark, since a lettered one leaves the shared context centred. Its font needs
  // no care here, because draw sets that again.
  Object.assign(pen.context, { fillStyle: WHITE, textAlign: 'left' });
  wordmark.draw(left + MARK_WIDTH + GAP, height / 2);
}
