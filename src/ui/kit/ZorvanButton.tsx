/*
 * Draws a themed button on top of `Interactive`, which handles focus and presses. The theme picks
 * a pair of looks, idle and focused, each with one style for the box and one for the text.
 * `Interactive` gets both box styles and applies the focused one itself, while the text and the
 * symbol take their colour in the render function that it calls with the focus state.
 */
import { View } from 'react-native';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { TextType } from '../foundation/text/TextType';
import { transparent } from '../foundation/theme/color';
import { createStyles } from '../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../foundation/theme/StylesUpdater';
import type { InteractiveProps } from './Interactive';
import { Interactive } from './Interactive';
import { Icon } from './icon/Icon';
import type { IconType } from './icon/IconType';
import { Spinner } from './Spinner';
import { ZorvanButtonTheme } from './ZorvanButtonTheme';
import { ZorvanText } from './ZorvanText';

/**
 * The button fills in the omitted props itself; the accessibility label is the `text`, so the two
 * can't differ.
 */
export interface ZorvanButtonProps extends Omit<InteractiveProps, 'children' | 'styleFocused' | 'accessibilityLabel'> {
  readonly text: string;
  readonly theme?: ZorvanButtonTheme;
  readonly icon?: { readonly type: IconType };
  /** Shows a spinner and refuses presses. */
  readonly loading?: boolean;
}

const { margins, buttons, opacity } = dimensions;

const stylesUpdater = new StylesUpdater(({ button: { primary, secondary } }) => {
  // The border is transparent unless a colour is given. Its width stays in the base style, so the
  // box keeps its size when a look with a visible border gives way to one without.
  const look = (backgroundColor: string, color: string, borderColor = 'transparent') =>
    createStyles({ box: { backgroundColor, borderColor }, text: { color } });
  // Shared by several themes, so a change here shows in the focused Primary and Icon buttons and
  // in both states of Quinary, whose colours therefore don't change with the focus.
  const highlighted = look(primary.background.focused, primary.text.focused);
  const outlined = look('transparent', primary.text.unfocused, transparent(primary.background.unfocused, opacity.low));
  const faint = look(transparent(secondary.background.unfocused, opacity.xxxlow), secondary.text.unfocused);
  return {
    [ZorvanButtonTheme.Primary]: { idle: outlined, focused: highlighted },
    [ZorvanButtonTheme.Secondary]: { idle: faint, focused: look(secondary.background.focused, secondary.text.focused) },
    [ZorvanButtonTheme.Quinary]: { idle: highlighted, focused: highlighted },
    [ZorvanButtonTheme.Icon]: { idle: faint, focused: highlighted },
  };
});

const styles = createStyles({
  base: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: dimensions.radius.max,
    borderWidth: isBigScreen ? 3 : 2,
  },
  withText: { height: buttons.standard, paddingHorizontal: margins.xxLarge },
  round: { width: buttons.icon, height: buttons.icon },
  disabled: { opacity: opacity.xlow },
  beforeText: { marginEnd: margins.medium },
  text: { letterSpacing: 1 },
});

export function ZorvanButton({
  text,
  theme = ZorvanButtonTheme.Primary,
  icon,
  loading,
  disabled,
  style,
  ...props
}: ZorvanButtonProps) {
  const { idle, focused } = useStyles(stylesUpdater)[theme];
  // An Icon button doesn't draw its text, but still needs it as the accessibility label.
  const hasText = theme !== ZorvanButtonTheme.Icon;
  const iconSize = hasText ? dimensions.icon.small : dimensions.icon.medium;

  const renderContent = (isFocused: boolean) => {
    const textStyle = (isFocused ? focused : idle).text;
    // The spinner takes the icon's place at the same size and colour, so a button with an icon
    // keeps its measures while loading. A text button without one gains a symbol and its margin.
    const symbol = loading ? (
      <Spinner size={iconSize} color={textStyle.color} />
    ) : (
      icon && <Icon type={icon.type} size={iconSize} color={textStyle.color} />
    );
    if (!hasText) return symbol;
    return (
      <>
        {symbol && <View style={styles.beforeText}>{symbol}</View>}
        <ZorvanText textType={TextType.SubheadBold} upperCase numberOfLines={1} style={[styles.text, textStyle]}>
          {text}
        </ZorvanText>
      </>
    );
  };

  // Loading blocks presses just as `disabled` does, but only `disabled` fades the button. The
  // caller's `style` comes last and wins over the idle box, yet `Interactive` lays the focused box
  // over it.
  return (
    <Interactive
      {...props}
      accessibilityLabel={text}
      disabled={disabled || loading}
      style={[styles.base, hasText ? styles.withText : styles.round, idle.box, disabled && styles.disabled, style]}
      styleFocused={focused.box}
    >
      {renderContent}
    </Interactive>
  );
}
