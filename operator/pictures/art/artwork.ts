import type { Genre } from '../../genre';
import { Random } from '../../random';
import type { PictureSubject } from '../pictureSource';
import { ORIGINAL_SIZES } from '../pictureSource';
import { REPERTOIRE } from '../scenes/repertoire';
import { fade } from './colour';
import type { Typeface } from './lettering';
import { fitText, TYPEFACES } from './lettering';
import type { Pen } from './Pen';
import type { Palette } from './palettes';
import { FLOOR } from './stage';

const { condensed, engraved, round, serif, wide } = TYPEFACES;

const TITLE_FACES: Record<Genre, readonly Typeface[]> = {
  action: [condensed],
  animation: [round],
  comedy: [round],
  crime: [condensed, engraved],
  documentary: [wide, condensed, serif],
  drama: [serif, engraved, wide],
  family: [round, serif],
  fantasy: [engraved, serif],
  food: [serif, round],
  history: [engraved],
  music: [condensed, round],
  nature: [wide, serif],
  news: [condensed],
  romance: [serif],
  scienceFiction: [wide],
  sport: [condensed],
  thriller: [condensed, wide],
  travel: [serif, wide],
};

/** Wide pictures leave out the foot of the stage, which on a poster lies under the title. */
const WIDE_VIEW_HEIGHT = 1000;

/** How far a scene can be moved sideways before a wide picture would show its end. */
const WIDE_PAN = 280;

interface View {
  readonly height: number;
  /** Moves the subject to the right. By default it stands wherever the seed has it. */
  readonly pan?: number;
}

/** Shows the stage down to the height of the view. */
function drawScene(pen: Pen, { kind, seed, genre }: PictureSubject, view: View): Palette {
  const { width, height } = ORIGINAL_SIZES[kind];
  const random = new Random(`${genre} ${seed}`);
  const { scene, palettes } = random.pick(REPERTOIRE[genre]);
  const palette = random.pick(palettes);
  pen.at({ x: width / 2, scale: height / view.height }, () => {
    const side = random.pick([-1, 1]);
    const ownPan = side * random.next() * WIDE_PAN;
    pen.context.translate(view.pan ?? ownPan, 0);
    pen.context.scale(side, 1);
    scene({ pen, palette, random });
  });
  return palette;
}

export function drawStill(pen: Pen, subject: PictureSubject): void {
  drawScene(pen, subject, { height: WIDE_VIEW_HEIGHT, pan: subject.kind === 'still' ? undefined : 0 });
}

export function drawBanner(pen: Pen, subject: PictureSubject): void {
  drawScene(pen, subject, { height: WIDE_VIEW_HEIGHT, pan: subject.kind === 'mirroredBanner' ? -WIDE_PAN : WIDE_PAN });
}

/** Dims the sides and the foot, where clients write. */
export function drawBackdrop(pen: Pen, subject: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES.backdrop;
  const { ink } = drawScene(pen, subject, { height: WIDE_VIEW_HEIGHT, pan: 0 });
  const veil = (...opacities: number[]) => opacities.map((opacity) => fade(ink, opacity));
  pen.box(
    0,
    0,
    width,
    height,
    pen.gradient([0, 0], [width, 0], veil(0.66, 0.46, 0.22, 0.05, 0, 0.05, 0.22, 0.46, 0.66)),
  );
  pen.box(0, 0, width, height, pen.downwards(height * 0.6, height, ...veil(0, 0.2, 0.7)));
}

export function drawPoster(pen: Pen, subject: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES.poster;
  const { ink, light } = drawScene(pen, subject, { height: FLOOR, pan: 0 });
  if (!subject.title) return;
  const veil = [0, 0.3, 0.84, 0.95, 0.98].map((opacity) => fade(ink, opacity));
  pen.box(0, 0, width, height, pen.downwards(height * 0.62, height, ...veil));

  const face = new Random(subject.seed).pick(TITLE_FACES[subject.genre]);
  const title = fitText(pen.context, subject.title, face, { width: 840, height: 310, largestSize: 180 });
  pen.context.textAlign = 'center';
  pen.context.fillStyle = light;
  title.draw(width / 2, height - 215);
}
