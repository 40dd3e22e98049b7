import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';

export enum InputIconType {
  ValidationError = 'validationError',
  Success = 'success',
}

const inputIconSize = dimensions.icon.xsmall;

const { backgroundSize, innerPadding } = dimensions.inputs.icons.status;

const stylesUpdater = new StylesUpdater(({ errorPopup, focusableTextInput: { border } }) =>
  createStyles({
    color: errorPopup.text,
    badge: {
      width: backgroundSize,
      height: backgroundSize,
      borderRadius: dimensions.radius.max,
      alignItems: 'center',
      justifyContent: 'center',
      marginStart: innerPadding,
    },
    [InputIconType.ValidationError]: { backgroundColor: border.error },
    [InputIconType.Success]: { backgroundColor: border.success },
  }),
);

/** The round badge at the end of a field that was checked. */
export function InputIcon({ type, style }: { readonly type: InputIconType; readonly style?: StyleProp }) {
  const styles = useStyles(stylesUpdater);
  const icon = type === InputIconType.Success ? IconType.Check : IconType.WarningCircle;
  return (
    <View style={[styles.badge, styles[type], style]}>
      <Icon type={icon} size={inputIconSize} color={styles.color} />
    </View>
  );
}
