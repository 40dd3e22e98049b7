import { memo } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import type { ColorStop } from './gradientColors';
import { formatColorStops } from './gradientColors';

export interface RadialGradientViewProps {
  /** From the centre outwards. */
  readonly colors: readonly ColorStop[];
  /** Without a radius of either kind the ellipse is as large as the view. */
  readonly radius?: number;
  readonly ellipseRadius?: { readonly horizontal?: number; readonly vertical?: number };
  readonly scaleX?: number;
  readonly scaleY?: number;
  /** In degrees. */
  readonly rotation?: number;
  readonly style?: StyleProp;
  /** Its test identifier. */
  readonly tag?: string;
}

const styles = createStyles({
  frame: { ...defaultStyles.fill, pointerEvents: 'none' },
  area: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', overflow: 'hidden' },
});

/** An elliptical glow at the top left corner of its parent, the rest of which has the last colour. */
export const RadialGradientView = memo(function RadialGradientView({
  colors,
  radius,
  ellipseRadius,
  scaleX = 1,
  scaleY = 1,
  rotation = 0,
  style,
  tag = 'RadialGradientView',
}: RadialGradientViewProps) {
  const size = (radius !== undefined || ellipseRadius) && {
    width: 2 * (ellipseRadius?.horizontal ?? radius ?? 0),
    height: 2 * (ellipseRadius?.vertical ?? radius ?? 0),
  };
  const glow = {
    backgroundImage: `radial-gradient(closest-side, ${formatColorStops(colors)})`,
    transform: `rotate(${rotation}deg) scale(${scaleX}, ${scaleY})`,
  };
  return (
    <View testID={tag} style={[styles.frame, style, { backgroundColor: colors[colors.length - 1]?.color }]}>
      <View style={[styles.area, size]}>
        <View style={[defaultStyles.fill, glow]} />
      </View>
    </View>
  );
});
