import type { Size } from '../../model/pictures/Picture';
import { limitSizeSavingApectRatio } from '../../ui/foundation/sizes';
import type { BigScreenBanner } from './bigScreenItemHeight';
import { calculateBigScreenItemHeight } from './bigScreenItemHeight';

export function calculateBigScreenPosterSize(banner: BigScreenBanner): Size {
  const height = calculateBigScreenItemHeight(banner);
  return limitSizeSavingApectRatio({ width: Math.floor((height * 16) / 9), height }, banner.screenSize);
}
