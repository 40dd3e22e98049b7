/*
 * Paints a background and one slightly tilted creature over it. Palette, tilt and body colour come
 * in that order from one generator built from the seed, so changing the order of the draws changes
 * existing avatars.
 */
import { Random } from '../../random';
import type { PictureSubject } from '../pictureSource';
import { ORIGINAL_SIZES } from '../pictureSource';
import { creature } from './creature';
import type { Pen } from './Pen';
import { POP } from './palettes';

export function drawAvatar(pen: Pen, { seed }: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES.avatar;
  const random = new Random(seed);
  const palette = random.pick(POP);
  pen.box(0, 0, width, height, pen.downwards(0, height, palette.sky, palette.zenith));
  pen.at({ x: width / 2, y: height * 0.58, scale: 1.6, angle: random.between(-0.12, 0.12) }, () =>
    creature({ pen, palette, random }, random.pick([palette.horizon, palette.land])),
  );
}
