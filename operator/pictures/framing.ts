import type { Operations } from './operations';
import type { Size } from './pictureSource';

/** The picture lies in the middle of the frame: what overflows is cut off, what it leaves empty is filled. */
export interface Framing {
  readonly frame: Size;
  readonly picture: Size;
}

export function framePicture(original: Size, operations: Operations): Framing {
  const { width, height, fitIn, upscale, stretch, fillBlur } = operations;
  const factors = [width / original.width, height / original.height].filter((factor) => factor > 0);
  if (factors.length === 0) return { frame: original, picture: original };

  const factor = fitIn ? Math.min(...factors, upscale ? Infinity : 1) : Math.max(...factors);
  const picture = {
    width: Math.max(1, Math.round(original.width * factor)),
    height: Math.max(1, Math.round(original.height * factor)),
  };
  if (fitIn && !fillBlur) return { frame: picture, picture };

  const frame = { width: width || picture.width, height: height || picture.height };
  return { frame, picture: stretch ? frame : picture };
}
