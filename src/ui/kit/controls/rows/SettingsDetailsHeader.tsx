import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { Icon } from '../../icon/Icon';
import type { IconType } from '../../icon/IconType';

interface Props {
  readonly icon: IconType;
  readonly iconSize?: number;
  readonly style?: StyleProp;
}

/** The picture at the top of a page of settings. */
export function SettingsDetailsHeader({ icon, iconSize = 100, style }: Props) {
  return (
    <View style={[{ width: iconSize, height: iconSize }, style]}>
      <Icon type={icon} size={iconSize} />
    </View>
  );
}
