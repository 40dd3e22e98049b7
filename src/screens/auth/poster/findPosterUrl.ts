import type { Fields } from '../../../core/lenient';
import { textOf } from '../../../core/lenient';
import { isPhone, isTablet } from '../../../platform/flags';

/** The operator has a picture for each class of device. */
export function findPosterUrl(images: readonly Fields[], isLandscape: boolean): string {
  const tabletType = isLandscape ? 'background-tablet-horizontal' : 'background-tablet-vertical';
  const type = isPhone ? 'background-mobile' : isTablet ? tabletType : 'background-big-screen';
  return textOf(images.find((image) => image.type === type)?.url);
}
