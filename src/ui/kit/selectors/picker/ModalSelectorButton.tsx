import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { useToggle } from '../../../foundation/hooks/useToggle';
import type { ButtonIcon } from '../../buttons/ButtonContent';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import type { ZorvanButtonTheme } from '../../buttons/ZorvanButtonTheme';
import { ModalSelect } from '../../modal/selection/ModalSelect';
import type { ModalSelectProps } from '../../modal/selection/modalSelectProps';

type ListProps =
  'title' | 'titleStyle' | 'options' | 'value' | 'selectedOptionIcon' | 'renderOptionIcon' | 'renderButtonChild';

export interface ModalSelectorButtonProps<Value> extends Pick<ModalSelectProps<Value>, ListProps> {
  readonly label?: string;
  /** Of the button. */
  readonly accessibilityLabel?: string;
  readonly onSelected: (value: Value) => void;
  readonly theme?: ZorvanButtonTheme;
  readonly buttonStyle?: StyleProp;
  readonly buttonIcon?: ButtonIcon;
  readonly style?: StyleProp;
  /** Of the button. */
  readonly testID?: string;
}

/** A button that opens a list of options. */
export function ModalSelectorButton<Value>(props: ModalSelectorButtonProps<Value>) {
  const {
    label,
    accessibilityLabel = label,
    onSelected,
    theme,
    buttonStyle,
    buttonIcon,
    style,
    testID,
    ...list
  } = props;
  const [isOpen, { toggle, off: close }] = useToggle();
  const choose = (value: Value) => {
    close();
    onSelected(value);
  };

  return (
    <View style={style}>
      <ZorvanButton
        text={label}
        accessibilityLabel={accessibilityLabel}
        theme={theme}
        style={buttonStyle}
        icon={buttonIcon}
        testID={testID}
        onPress={toggle}
      />
      <ModalSelect accessibilityLabel={label} {...list} visible={isOpen} onChange={choose} onClose={close} />
    </View>
  );
}
