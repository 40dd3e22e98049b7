import type { Size } from '../../model/pictures/Picture';

/** What a picture of that length leaves free at either end of its box. */
const getBand = (boxLength: number, length: number) => Math.max(0, (boxLength - length) / 2);

/** Beside a picture in the middle of its box, and above and below it. */
export function getPictureBands({ width, height }: Size) {
  return { x: getBand(width, (height * 16) / 9), y: getBand(height, (width * 9) / 16) };
}
