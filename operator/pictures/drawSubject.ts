import type { SKRSContext2D } from '@napi-rs/canvas';
import { Random } from '../random';
import type { PictureSubject } from './pictureSource';
import { ORIGINAL_SIZES } from './pictureSource';

/** Draws the subject at its original size. */
export function drawSubject(context: SKRSContext2D, { kind, seed }: PictureSubject): void {
  const { width, height } = ORIGINAL_SIZES[kind];
  context.fillStyle = `hsl(${new Random(seed).integer(0, 359)}, 50%, 35%)`;
  context.fillRect(0, 0, width, height);
}
