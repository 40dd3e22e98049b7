import { opacity } from '../../../ui/foundation/scales';
import { transparent } from '../../../ui/foundation/theme/color';
import { GradientFill } from '../../../ui/kit/images/GradientFill';

const colors = [0, opacity.xhigh, opacity.xxxhigh].map((alpha) => transparent('black', alpha));

/** White texts at the lower edge of a picture stand on it, however bright that is. */
export function PictureShade() {
  return <GradientFill colors={colors} locations={[0, 0.35, 1]} />;
}
