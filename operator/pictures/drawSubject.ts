/*
 * Hands a subject to the painter for its kind, giving it a new pen around the caller's context.
 * Any scaling or clipping must already be set on that context.
 */
import type { SKRSContext2D } from '@napi-rs/canvas';
import { drawBackdrop, drawBanner, drawPoster, drawStill } from './art/artwork';
import { drawAvatar } from './art/avatar';
import { drawCrest } from './art/crest';
import { drawLogo } from './art/logo';
import { Pen } from './art/Pen';
import type { PictureSubject } from './pictureSource';

const PAINTERS = {
  poster: drawPoster,
  still: drawStill,
  square: drawStill,
  upright: drawStill,
  card: drawStill,
  banner: drawBanner,
  mirroredBanner: drawBanner,
  backdrop: drawBackdrop,
  logo: drawLogo,
  crest: drawCrest,
  avatar: drawAvatar,
};

/** Draws the subject at its original size. */
export function drawSubject(context: SKRSContext2D, subject: PictureSubject): void {
  // The table has no painter for `missing`, so this check must come before the lookup.
  if (subject.kind === 'missing') throw new RangeError('A missing picture has nothing to draw');
  PAINTERS[subject.kind](new Pen(context), subject);
}
