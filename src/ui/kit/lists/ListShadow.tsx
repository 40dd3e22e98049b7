import type { StyleProp } from '../../foundation/elements/style';
import { transparent } from '../../foundation/theme/color';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { GradientFill } from '../images/GradientFill';

export enum ListShadowPosition {
  Top = 'top',
  Bottom = 'bottom',
}

/** More would hide the title that peeps out below a banner. */
const height = 40;

const stylesUpdater = new StylesUpdater(({ backgroundGradient: { start } }) => ({
  colors: [start, transparent(start, 0)],
  ...createStyles({ top: { height, bottom: 'auto' }, bottom: { height, top: 'auto' } }),
}));

interface ListShadowProps {
  readonly direction: ListShadowPosition;
  readonly style?: StyleProp;
}

/** Lets what scrolls out of a list fade into the screen. Stands after the list, in the same parent. */
export function ListShadow({ direction, style }: ListShadowProps) {
  const { colors, ...places } = useStyles(stylesUpdater);
  const isTop = direction === ListShadowPosition.Top;
  return <GradientFill colors={isTop ? colors : [...colors].reverse()} style={[places[direction], style]} />;
}
