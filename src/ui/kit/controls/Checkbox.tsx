import { memo } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { useDebounce } from '../../foundation/hooks/useDebounce';
import { usePropsDependentState } from '../../foundation/hooks/usePropsDependentState';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { thumbSlop } from './thumbSlop';

export interface CheckboxProps {
  readonly selected?: boolean;
  /** Called after the present turn, with the last state. Without it the box only shows `selected`. */
  readonly onPress?: (selected: boolean) => void;
  readonly disabled?: boolean;
  readonly borderColor?: string;
  /** Of the tick. */
  readonly size?: number;
  /** Filled also while it is not ticked. */
  readonly fill?: boolean;
  readonly accessibilityLabel?: string;
  readonly style?: StyleProp;
}

const { padding, borderWidth, borderRadius } = dimensions.checkbox;

const stylesUpdater = new LaterStylesUpdater(({ checkbox, button }) => ({
  defaultContainer: {
    checkmarkColor: checkbox.icon.focused,
    backgroundColor: checkbox.background,
    borderColor: checkbox.icon.unfocused,
  },
  ...createStyles({
    container: {
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius,
      borderWidth,
      borderColor: checkbox.icon.unfocused,
    },
    target: {
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: dimensions.radius.large,
      ...(isBigScreen && { minWidth: dimensions.buttons.standard, minHeight: dimensions.buttons.standard }),
    },
    focused: { backgroundColor: button.primary.background.focused },
    disabled: { opacity: dimensions.opacity.xlow },
  }),
}));

export const Checkbox = memo(function Checkbox(props: CheckboxProps) {
  const { onPress, disabled, size = dimensions.icon.xxsmall } = props;
  const styles = useStyles(stylesUpdater);
  const { checkmarkColor, backgroundColor, borderColor } = styles.defaultContainer;
  const [isTicked, setIsTicked] = usePropsDependentState(props.selected ?? false);
  const report = useDebounce((selected: boolean) => onPress?.(selected));

  const side = size + 2 * padding;
  const style = [
    styles.container,
    { width: side, height: side, borderColor: props.borderColor ?? borderColor },
    (props.fill || isTicked) && { backgroundColor },
    disabled && styles.disabled,
    props.style,
  ];
  const tick = isTicked && <Icon type={IconType.Check} size={size} color={checkmarkColor} />;
  if (!onPress) return <View style={style}>{tick}</View>;
  return (
    <Interactive
      role="checkbox"
      accessibilityLabel={props.accessibilityLabel}
      aria-checked={isTicked}
      disabled={disabled}
      hitSlop={thumbSlop(side, side)}
      style={styles.target}
      styleFocused={styles.focused}
      onPress={() => {
        setIsTicked(!isTicked);
        void report(!isTicked);
      }}
    >
      <View style={style}>{tick}</View>
    </Interactive>
  );
});
