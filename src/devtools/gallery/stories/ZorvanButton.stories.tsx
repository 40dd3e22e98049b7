/*
 * Shows one button for every theme, all with the same settings, so that a setting can be compared
 * across themes. Buttons translates the flat args, which suit the controls, into the nested icon
 * and gradient objects that ZorvanButton takes. The gradient starts from the current button
 * styles, read once when the module loads.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { buttonStylesUpdater } from '../../../ui/kit/buttons/buttonStyles';
import type { ZorvanButtonProps } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, IconPosition, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../../ui/kit/icon/IconType';
import { centredStyle } from '../centredStyle';
import { defineStories } from '../defineStories';

/**
 * The picked props go to the button unchanged; the ones declared below are turned into something
 * else first.
 */
interface Props
  extends Pick<
    ZorvanButtonProps,
    'isSelected' | 'disabled' | 'size' | 'isCornerIcon' | 'specialIcon' | 'useSpecialPrimaryStyling'
  > {
  readonly gradientStart: string;
  readonly gradientEnd: string;
  readonly focused: boolean;
  readonly icon?: IconType;
  readonly iconPosition: IconPosition;
  readonly iconSize?: number;
  readonly withLongText: boolean;
}

/**
 * A focused value of false is passed on as undefined, the same as leaving staticallyFocused out.
 * With long text the theme's name is repeated 25 times, with spaces between.
 */
function Buttons({ gradientStart, gradientEnd, focused, withLongText, icon, iconPosition, iconSize, ...props }: Props) {
  return Object.values(ZorvanButtonTheme).map((theme) => {
    // A chosen icon goes to all themes. Without one only the Icon theme gets a picture, the
    // warning sign, and the others get no icon object at all.
    const type = icon ?? (theme === ZorvanButtonTheme.Icon ? IconType.Warning : undefined);
    return (
      <View key={theme} style={centredStyle}>
        <ZorvanButton
          {...props}
          theme={theme}
          text={withLongText ? Array(25).fill(theme).join(' ') : theme}
          staticallyFocused={focused || undefined}
          icon={type && { type, position: iconPosition, size: iconSize, overrideSize: iconSize !== undefined }}
          gradient={{ start: gradientStart, stop: gradientEnd }}
        />
      </View>
    );
  });
}

/**
 * The styles call the end of the gradient stop, the args call it gradientEnd; the names are
 * matched here and again in the button's gradient prop.
 */
const { gradientStart, gradientStop } = buttonStylesUpdater.getStyles();
const COLORS = ['#5a00ff', '#ff007d', '#fcb52a'];

/**
 * An undefined entry in a control means that nothing is chosen. For iconSize it also turns
 * overrideSize off, so the size is overridden only when one is picked.
 */
export default defineStories<Props>({
  component: Buttons,
  args: {
    gradientStart,
    gradientEnd: gradientStop,
    focused: false,
    isSelected: false,
    disabled: false,
    icon: undefined,
    iconPosition: IconPosition.RIGHT,
    iconSize: undefined,
    isCornerIcon: false,
    specialIcon: false,
    withLongText: false,
    useSpecialPrimaryStyling: false,
  },
  controls: {
    gradientStart: [gradientStart, ...COLORS],
    gradientEnd: [gradientStop, ...COLORS],
    icon: [undefined, ...Object.values(IconType)],
    iconSize: [undefined, ...Object.values(dimensions.icon)],
    iconPosition: Object.values(IconPosition),
    size: [undefined, ...Object.values(ButtonSize)],
  },
  stories: {
    Default: {},
    Focused: { focused: true },
    Selected: { isSelected: true },
    Disabled: { disabled: true },
    'With icon': { icon: IconType.Warning },
    'With long text': { withLongText: true },
  },
});
