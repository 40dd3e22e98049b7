import { t } from '../../../i18n/i18n';
import { isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useTestID } from '../../foundation/hooks/useTestID';
import { createStyles } from '../../foundation/theme/createStyles';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { InputIcon, InputIconType } from './InputIcon';
import type { FocusableTextInputProps } from './textInputProps';

interface Props {
  readonly field: FocusableTextInputProps;
  readonly isActive: boolean;
  readonly isEmpty: boolean;
  readonly color: string;
}

const { icons, padding } = dimensions.inputs;

const styles = createStyles({
  // Reaches to the field's edge, so that a thumb can't miss it.
  pressable: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    paddingHorizontal: padding,
    marginEnd: -padding,
  },
  icon: { marginStart: icons.status.innerPadding },
});

export function FocusableTextInputIcons({ field, isActive, isEmpty, color }: Props) {
  const testID = useTestID(field, 'FocusableTextInputIcon');
  const { validationError, success } = field;
  const isIdle = !isActive && !validationError;
  const showsClear = isIdle && isMobile && field.clearIcon && !isEmpty;
  const showsEdit = isIdle && field.editIndicatorIcon;
  const action = (showsClear && field.clearIconAction) || (showsEdit && field.editIconAction);
  const drawIcon = (type: IconType, size: number) => (
    <View style={styles.icon}>
      <Icon type={type} size={size} color={color} />
    </View>
  );
  const symbols = (
    <>
      {showsClear && drawIcon(IconType.ClearSearch, icons.clearSearch.size)}
      {showsEdit && drawIcon(IconType.Edit, icons.edit.size)}
    </>
  );
  return (
    <>
      {isMobile && action ? (
        <Interactive
          testID={testID}
          accessibilityLabel={showsClear ? t('common.delete') : undefined}
          style={styles.pressable}
          onPress={action}
        >
          {symbols}
        </Interactive>
      ) : (
        symbols
      )}
      {(validationError || success) && (
        <InputIcon type={validationError ? InputIconType.ValidationError : InputIconType.Success} />
      )}
    </>
  );
}
