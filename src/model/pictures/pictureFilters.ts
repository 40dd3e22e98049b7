import type { PictureFilter } from './Picture';
import { PictureFilterName } from './Picture';

export const pictureFilters = {
  /** Fills what the image leaves empty with a blurred copy of it. */
  fillBlur: { filterName: PictureFilterName.Fill, arguments: ['blur'] },
  grayscale: { filterName: PictureFilterName.Grayscale },
} as const satisfies Record<string, PictureFilter>;
