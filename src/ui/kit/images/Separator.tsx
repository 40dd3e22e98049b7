import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';

export interface SeparatorProps {
  readonly horizontal?: boolean;
  readonly style?: StyleProp<ViewStyle>;
}

const stylesUpdater = new StylesUpdater((colors) => {
  const line = { alignSelf: 'stretch', backgroundColor: colors.form.separator } as const;
  const thickness = dimensions.table.separator;
  return createStyles({ horizontal: { ...line, height: thickness }, vertical: { ...line, width: thickness } });
});

export function Separator({ horizontal, style }: SeparatorProps) {
  const styles = useStyles(stylesUpdater);
  return <View style={[horizontal ? styles.horizontal : styles.vertical, style]} />;
}
