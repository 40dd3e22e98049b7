import type { Size } from '../../model/pictures/Picture';

export function createZeroSize(): Size {
  return { width: 0, height: 0 };
}

/** Scaled down, never up, to whole units that fit the bound: a size, or one length for both sides. */
export function limitSizeSavingApectRatio(size: Size, bound: Size | number): Size {
  const { width, height } = typeof bound === 'number' ? { width: bound, height: bound } : bound;
  const scale = Math.min(width / size.width, height / size.height);
  return scale < 1 ? { width: Math.round(size.width * scale), height: Math.round(size.height * scale) } : size;
}
