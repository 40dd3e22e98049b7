import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';

/** Sides of the screen: a right-to-left layout doesn't mirror them. */
export enum GradientFillDirection {
  Vertical = 'to bottom',
  Horizontal = 'to right',
  /** From the top left corner. */
  DiagonalLeft = 'to bottom right',
}

export interface GradientFillProps {
  readonly colors: readonly string[];
  readonly direction?: GradientFillDirection;
  /** Of each colour, from 0 to 1. Without them the colours are spread evenly. */
  readonly locations?: readonly number[];
  readonly style?: StyleProp;
}

const styles = createStyles({ fill: { ...defaultStyles.fill, pointerEvents: 'none' } });

/** Covers its parent, over the siblings before it and under those after it. */
export function GradientFill({
  colors,
  direction = GradientFillDirection.Vertical,
  locations,
  style,
}: GradientFillProps) {
  const stops = colors.map((color, index) => {
    const location = locations?.[index];
    return location === undefined ? color : `${color} ${location * 100}%`;
  });
  const gradient = { ...styles.fill, backgroundImage: `linear-gradient(${direction}, ${stops.join(', ')})` };
  return <View style={[gradient, style]} />;
}
