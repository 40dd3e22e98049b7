import type { Ref } from 'react';
import { doNothing } from '../../../core/stableDefaults';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useButtonTestID } from '../../foundation/hooks/useButtonTestID';
import { useStaticallyFocused } from '../../foundation/hooks/useStaticallyFocused';
import { createStyles } from '../../foundation/theme/createStyles';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { thumbSlop } from '../controls/thumbSlop';
import type { InteractiveProps } from '../Interactive';
import { Interactive } from '../Interactive';
import type { ButtonContentProps } from './ButtonContent';
import { ButtonContent } from './ButtonContent';
import { defaultButtonSize } from './buttonSizes';
import { buttonStylesUpdater, getButtonStyle } from './buttonStyles';
import type { ButtonSize } from './ZorvanButtonTheme';
import { ZorvanButtonTheme } from './ZorvanButtonTheme';

export interface ZorvanButtonProps
  extends ButtonContentProps,
    Omit<InteractiveProps, 'children' | 'onFocus' | 'onBlur' | 'hasTVPreferredFocus'> {
  readonly theme?: ZorvanButtonTheme;
  readonly themeFocused?: ZorvanButtonTheme;
  readonly size?: ButtonSize;
  /** It stands for the present choice. */
  readonly isSelected?: boolean;
  /** Shows a spinner and refuses presses. */
  readonly loading?: boolean;
  readonly useSpecialPrimaryStyling?: boolean;
  /** False draws a plain view, which takes neither focus nor presses. */
  readonly focusable?: boolean;
  /** Given, true or false, it draws a plain view too: the parent moves the focus and handles OK. */
  readonly staticallyFocused?: boolean;
  /** Reaches that plain view. */
  readonly staticFocusRef?: Ref<HTMLElement>;
  readonly hasTvPreferredFocus?: boolean;
  readonly onFocus?: () => void;
  readonly onBlur?: () => void;
  /** Rows of buttons hand these two on with the rest; they change nothing here. */
  readonly border?: unknown;
  readonly highlighted?: boolean;
}

const styles = createStyles({ disabled: { opacity: dimensions.opacity.xlow } });

/** The kit's one push button. Of `style`, the theme overrules colours, borders, paddings and the height. */
export function ZorvanButton(props: ZorvanButtonProps) {
  const {
    theme: idleTheme = ZorvanButtonTheme.Primary,
    themeFocused,
    size: givenSize,
    isSelected,
    loading,
    useSpecialPrimaryStyling,
    focusable: mayTakeFocus,
    staticallyFocused,
    staticFocusRef,
    hasTvPreferredFocus,
    border,
    highlighted,
    text,
    textType,
    textStyle,
    textFullWidth,
    icon,
    iconContainerStyle,
    isCornerIcon,
    specialIcon,
    image,
    gradient,
    ...interactiveProps
  } = props;
  useStyles(buttonStylesUpdater);
  const testID = useButtonTestID(props);
  const { focused, onFocusStateChanged, focusable } = useStaticallyFocused(mayTakeFocus, staticallyFocused);

  const theme = (focused && themeFocused) || idleTheme;
  const size = givenSize ?? defaultButtonSize(theme);
  const look = { theme, size, focused, isSelected, loading, useSpecialPrimaryStyling, filled: icon?.filled };
  const { buttonStyle, height } = getButtonStyle(look);
  const style = [props.disabled && styles.disabled, props.style, buttonStyle];
  const content = <ButtonContent {...props} look={look} height={height} />;

  if (!focusable) {
    return (
      <View ref={staticFocusRef} testID={testID} style={style} onLayout={props.onLayout}>
        {content}
      </View>
    );
  }
  return (
    <Interactive
      accessibilityLabel={text}
      aria-pressed={isSelected}
      hitSlop={thumbSlop(height, theme === ZorvanButtonTheme.Icon ? height : undefined)}
      {...interactiveProps}
      testID={testID}
      style={style}
      hasTVPreferredFocus={hasTvPreferredFocus}
      // Not disabled, or the focus that a popup has taken would not come back to it.
      onPress={loading ? doNothing : props.onPress}
      onFocus={() => {
        onFocusStateChanged(true);
        props.onFocus?.();
      }}
      onBlur={() => {
        onFocusStateChanged(false);
        props.onBlur?.();
      }}
    >
      {content}
    </Interactive>
  );
}
