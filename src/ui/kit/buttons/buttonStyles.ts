import { isBigScreen, isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { Style } from '../../foundation/elements/style';
import { almostOpaque, clear, transparent } from '../../foundation/theme/color';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater } from '../../foundation/theme/StylesUpdater';
import type { ButtonShape } from './buttonSizes';
import { buttonBorders, getButtonDimensions } from './buttonSizes';
import { ButtonSize, ZorvanButtonTheme } from './ZorvanButtonTheme';

const { Primary, Secondary, Tertiary, Quaternary, Quinary, Icon, Destructive } = ZorvanButtonTheme;
const { opacity, margins, buttons } = dimensions;

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const pill = { ...centred, flexDirection: 'row', borderRadius: dimensions.button.maxBorderRadius } as const;

const frame = (borderWidth: number, borderColor: string, backgroundColor = clear) => ({
  borderWidth,
  borderColor,
  backgroundColor,
});
const solid = (color: string) => frame(buttonBorders.base, color, almostOpaque(color));

export const buttonStylesUpdater = new StylesUpdater(({ button }) => {
  const { primary, secondary, tertiary, quaternary, destructive } = button;
  return createStyles({
    primaryBase: { ...pill },
    primaryFocused: solid(primary.background.focused),
    primarySelected: frame(buttonBorders.selected, primary.background.selected, primary.fill.selected),
    primary: frame(buttonBorders.base, primary.background.unfocused),
    primarySpecial: solid(primary.background.special),
    primaryMobileSOverride: { borderWidth: buttonBorders.small },
    secondaryBase: { ...pill },
    secondaryFocused: { backgroundColor: almostOpaque(secondary.background.focused) },
    secondary: { backgroundColor: transparent(secondary.background.unfocused, opacity.xxxlow) },
    tertiaryBase: {
      ...frame(2, clear),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      borderRadius: dimensions.button.tertiaryBase.borderRadius,
      paddingStart: 33,
    },
    tertiaryFocused: { backgroundColor: almostOpaque(tertiary.background.focused) },
    tertiarySelected: { borderColor: tertiary.background.unfocused },
    quaternaryBase: { ...pill, backgroundColor: transparent(quaternary.background.unfocused, opacity.xxxlow) },
    quaternarySelected: frame(
      buttonBorders.quaternarySelected,
      quaternary.background.focused.start,
      // A black line would show between the frame and the touch interface's gradient.
      isMobile ? quaternary.background.focused.start : clear,
    ),
    quaternaryFocusedGradient: { ...pill, position: 'absolute', width: '100%', height: '100%' },
    gradientStart: quaternary.background.focused.start,
    gradientStop: quaternary.background.focused.stop,
    destructiveFocused: { backgroundColor: almostOpaque(destructive.background.focused) },
    destructive: { backgroundColor: destructive.background.unfocused },
    iconBase: { ...centred, ...frame(buttonBorders.base, primary.background.unfocused), width: buttons.icon },
    iconFocused: { backgroundColor: primary.background.focused },
    iconWithSpinner: { width: 110 },
  });
});

const rowStyles = createStyles({
  tertiary: { justifyContent: 'flex-start', paddingEnd: 34 },
  dimmed: { opacity: opacity.medium },
  quaternary: { paddingHorizontal: margins.xxLarge },
  // The selected button's border takes its room from here, or the focus would push the neighbours about.
  framedQuaternary: { paddingHorizontal: margins.xxLarge - buttonBorders.quaternarySelected },
});

export interface ButtonLook extends ButtonShape {
  readonly loading?: boolean;
  readonly useSpecialPrimaryStyling?: boolean;
}

function getThemeStyles(look: ButtonLook): (Style | false | undefined)[] {
  const { theme, size, focused, isSelected } = look;
  const styles = buttonStylesUpdater.getStyles();
  switch (theme) {
    case Primary:
      if (focused || isSelected) return [styles.primaryBase, focused ? styles.primaryFocused : styles.primarySelected];
      return [
        styles.primaryBase,
        styles.primary,
        look.useSpecialPrimaryStyling && styles.primarySpecial,
        isMobile && size === ButtonSize.S && styles.primaryMobileSOverride,
      ];
    case Secondary:
      return [styles.secondaryBase, focused ? styles.secondaryFocused : styles.secondary];
    case Tertiary:
      return [styles.tertiaryBase, focused ? styles.tertiaryFocused : isSelected && styles.tertiarySelected];
    case Quaternary:
      return [styles.quaternaryBase, isSelected && !focused && styles.quaternarySelected];
    case Quinary:
      return [styles.primaryBase, styles.primaryFocused];
    case Destructive:
      return [styles.secondaryBase, focused || isMobile ? styles.destructiveFocused : styles.destructive];
    case Icon:
      return [isBigScreen && styles.iconBase, focused && styles.iconFocused, look.loading && styles.iconWithSpinner];
  }
}

/** For whatever copies a button's look. Subscribe to the styling with `useStyles(buttonStylesUpdater)`. */
export function getButtonStyle(look: ButtonLook): { buttonStyle: Style[]; height: number } {
  const measures = getButtonDimensions(look);
  return { buttonStyle: [...getThemeStyles(look), measures].flatMap((style) => style || []), height: measures.height };
}

/** What the theme changes of the row that holds icon and label. */
export function getTextIconPairStyle(theme: ZorvanButtonTheme, focused?: boolean, selected?: boolean): Style[] {
  if (theme === Quaternary) return [selected && !focused ? rowStyles.framedQuaternary : rowStyles.quaternary];
  if (theme !== Tertiary) return [];
  return focused || selected || isMobile ? [rowStyles.tertiary] : [rowStyles.tertiary, rowStyles.dimmed];
}
