/*
 * Draws a line in the theme's separator colour across the room its parent gives it. The styles
 * come from an updater that turns the theme's colours into both directions at once, and the
 * component picks one.
 */
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { laterDimensions } from '../../foundation/laterDimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';

export interface SeparatorProps {
  readonly horizontal?: boolean;
  readonly style?: StyleProp;
}

const stylesUpdater = new StylesUpdater((colors) => {
  const line = { alignSelf: 'stretch', backgroundColor: colors.form.separator } as const;
  const thickness = laterDimensions.table.separator;
  return createStyles({ horizontal: { ...line, height: thickness }, vertical: { ...line, width: thickness } });
});

export function Separator({ horizontal, style }: SeparatorProps) {
  const styles = useStyles(stylesUpdater);
  // Without `horizontal` the line is vertical; the caller's style stands last, so that it can
  // override the defaults.
  return <View style={[horizontal ? styles.horizontal : styles.vertical, style]} />;
}
