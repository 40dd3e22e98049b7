import { opacity } from '../../../ui/foundation/scales';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { GradientFill } from '../../../ui/kit/images/GradientFill';

const colors = [0, opacity.xhigh, opacity.xxxhigh].map((alpha) => transparent('black', alpha));
const fromBottom = { colors, locations: [0, 0.35, 1] };
const fromTop = { colors: [...colors].reverse(), locations: [0, 0.65, 1] };

const styles = createStyles({ top: { bottom: 'auto' }, bottom: { top: 'auto' } });

interface Props {
  readonly edge: 'top' | 'bottom';
  /** Without one it covers its parent. */
  readonly height?: number;
}

/** White texts at an edge of the picture stand on it, however bright that is. The rest of the picture stays as it is. */
export function PictureShade({ edge, height }: Props) {
  const gradient = edge === 'top' ? fromTop : fromBottom;
  return <GradientFill {...gradient} style={height !== undefined && [styles[edge], { height }]} />;
}
