import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ZorvanImageProps } from './ZorvanImage';
import { ZorvanImage } from './ZorvanImage';

export interface ImageRoundProps extends ZorvanImageProps {
  /** Without it the picture fills its parent. */
  readonly size?: number;
}

const styles = createStyles({
  circle: { width: '100%', height: '100%', borderRadius: dimensions.radius.max, overflow: 'hidden' },
});

export function ImageRound({ size, style, ...props }: ImageRoundProps) {
  return <ZorvanImage {...props} style={[styles.circle, size !== undefined && { width: size, height: size }, style]} />;
}
