import type { StylingImages } from '../../../cms/Styling';
import { ImageRole } from '../../../model/pictures/Picture';
import { isBigScreen } from '../../../platform/flags';

export interface BaseImages {
  /** Without it the brand's own background is drawn. */
  readonly background?: string;
}

export function createBaseImages(images: StylingImages = {}): BaseImages {
  return { background: images[isBigScreen ? ImageRole.BackgroundHorizontal : ImageRole.BackgroundVertical] };
}
