import { isBigScreen } from '../../../platform/flags';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { getValue } from '../../foundation/getValue';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import type { IconProps } from '../icon/Icon';
import { Icon } from '../icon/Icon';

export const defaultSize = getValue({ mobile: 150, tablet: 125, defaultValue: 180 });
const defaultIconContainerRatio = isBigScreen ? 0.8 : 0.65;

export interface IconRoundProps extends IconProps {
  /** The circle's diameter. */
  readonly size?: number;
  /** The icon's share of the diameter. */
  readonly iconContainerRatio?: number;
  readonly style?: StyleProp;
}

const stylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.iconRound.background },
  }),
);

export function IconRound({
  size = defaultSize,
  iconContainerRatio = defaultIconContainerRatio,
  style,
  ...iconProps
}: IconRoundProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}>
      <Icon {...iconProps} size={Math.round(size * iconContainerRatio)} />
    </View>
  );
}
