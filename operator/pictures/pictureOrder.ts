import type { Framing } from './framing';
import type { PictureSubject } from './pictureSource';

export type PictureFormat = 'jpeg' | 'png' | 'webp' | 'avif';

/** Decides every byte of a picture. Plain data, so that it can cross to another thread and serve as a cache key. */
export interface PictureOrder extends Framing {
  readonly subject: PictureSubject;
  readonly grayscale: boolean;
  readonly format: PictureFormat;
}
