import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButtonTheme } from '../../buttons/ZorvanButtonTheme';
import { Icon } from '../../icon/Icon';
import { IconType } from '../../icon/IconType';
import { ModalSelectorButton } from './ModalSelectorButton';
import type { OptionPickerProps } from './optionPickerProps';
import { pickerStylesUpdater } from './pickerStyles';

/** One tap chooses and closes. */
export function OptionPickerPiccolo({ options, defaultOptionKey, icon, ...props }: OptionPickerProps) {
  const styles = useStyles(pickerStylesUpdater);
  const current = options.find(({ key }) => key === defaultOptionKey);

  return (
    <View style={[styles.row, props.style]}>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={dimensions.icon.xxsmall} color={styles.iconColor} />
        </View>
      )}
      <ModalSelectorButton
        theme={ZorvanButtonTheme.Secondary}
        label={current?.label}
        accessibilityLabel={current?.accessibilityLabel}
        buttonIcon={current?.iconProps}
        title={props.label}
        titleStyle={styles.title}
        options={options.map(({ iconProps, ...option }) => ({ ...option, value: option.key, buttonIcon: iconProps }))}
        value={defaultOptionKey}
        selectedOptionIcon={IconType.Check}
        onSelected={props.onOptionSelected}
      />
    </View>
  );
}
