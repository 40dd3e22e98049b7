import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { useToggle } from '../../../foundation/hooks/useToggle';
import { TextType } from '../../../foundation/text/TextType';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { Icon } from '../../icon/Icon';
import { ZorvanText } from '../../text/ZorvanText';
import { OptionsPopup } from './OptionsPopup';
import type { OptionPickerProps } from './optionPickerProps';
import { pickerStylesUpdater } from './pickerStyles';

export function OptionPickerGrosso({ options, defaultOptionKey, icon, label, ...props }: OptionPickerProps) {
  const styles = useStyles(pickerStylesUpdater);
  const [isOpen, { on: open, off: close }] = useToggle();
  const current = options.find(({ key }) => key === defaultOptionKey);
  const choose = (key: string) => {
    close();
    props.onOptionSelected(key);
  };

  return (
    <View style={[styles.row, props.style]}>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={dimensions.icon.small} color={styles.iconColor} />
        </View>
      )}
      {label ? (
        <ZorvanText textType={TextType.OptionsTexts} style={styles.label}>
          {label}
        </ZorvanText>
      ) : null}
      <ZorvanButton
        text={current?.label}
        accessibilityLabel={current?.accessibilityLabel ?? current?.label}
        icon={current?.iconProps}
        focusPriority={props.focusPriority}
        onPress={open}
      />
      <OptionsPopup
        visible={isOpen}
        title={label}
        options={options}
        selectedKey={current?.key}
        columnCount={props.columnCount}
        onChoice={choose}
        onClose={close}
      />
    </View>
  );
}
