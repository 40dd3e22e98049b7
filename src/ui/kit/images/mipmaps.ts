import type { Size } from '../../../model/pictures/Picture';
import type { ImageSource } from './imageSource';

/** One of the sizes in which a picture is loaded. */
export interface Mipmap {
  source: ImageSource | null;
  readonly size: Size;
}

/** By how much the mipmap of an index is smaller than the full size. */
export const RegressionCurve = {
  exponential: (index: number) => 2 ** index,
  mediumExponential: (index: number) => 2 ** (2 * index),
  fastExponential: (index: number) => 2 ** (4 * index),
} as const;

/** Without sources, the smallest first. */
export function createMipmaps({ width, height }: Size, count: number, curve = RegressionCurve.exponential): Mipmap[] {
  return Array.from({ length: count }, (_, index) => ({
    source: null,
    size: { width: Math.floor(width / curve(index)), height: Math.floor(height / curve(index)) },
  })).sort((first, second) => first.size.width - second.size.width);
}

export function areMipmapsEqual(first: Mipmap, second: Mipmap): boolean {
  return first.source?.uri === second.source?.uri && isMipmapLarger(first, second) && isMipmapLarger(second, first);
}

/** Or as large. */
export function isMipmapLarger({ size: first }: Mipmap, { size: second }: Mipmap): boolean {
  return first.width >= second.width && first.height >= second.height;
}

/** Of equals, the last. */
export function findLargestMipmap(mipmaps: readonly Mipmap[]): Mipmap | undefined {
  if (mipmaps.length === 0) return undefined;
  return mipmaps.reduce((largest, mipmap) => (isMipmapLarger(mipmap, largest) ? mipmap : largest));
}
