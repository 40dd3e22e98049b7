/*
 * Draws a grid of button states once per theme, so a theme can be compared across focus, loading,
 * size, icon and image variants. The story supplies the theme and shared props, and the table of
 * states supplies what differs in each cell.
 */
import { isBigScreen } from '../../../platform/flags';
import type { ZorvanButtonProps } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, IconPosition, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../../ui/kit/icon/IconType';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const type = IconType.Play;
/**
 * The markup is percent-encoded because quotes and angle brackets do not belong raw in a URL.
 */
const DOT = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle cx="1" cy="1" r="1" fill="orange"/></svg>',
)}`;

/**
 * The focused cell exists on big screens only; elsewhere the spread of `false` adds nothing.
 */
const STATES: Record<string, ZorvanButtonProps> = {
  default: {},
  ...(isBigScreen && { focused: { staticallyFocused: true } }),
  selected: { isSelected: true },
  loading: { loading: true },
  disabled: { disabled: true },
  large: { size: ButtonSize.L },
  medium: { size: ButtonSize.M },
  small: { size: ButtonSize.S },
  icon: { icon: { type } },
  'icon at the end': { icon: { type, position: IconPosition.RIGHT } },
  'corner icon': { icon: { type }, isCornerIcon: true },
  image: { image: { src: DOT, width: 32, height: 16 } },
  special: { useSpecialPrimaryStyling: true, specialIcon: true, gradient: { start: '#5a00ff', stop: '#ff007d' } },
  'primary when focused': { themeFocused: ZorvanButtonTheme.Primary },
  'too long': { text: 'Record all episodes of this series', style: { maxWidth: isBigScreen ? 360 : 180 } },
};

/**
 * `state` is spread after `props`, so a cell wins over its story: "too long" replaces the shared
 * text "Watch".
 */
function Buttons(props: ZorvanButtonProps) {
  return (
    <Specimens>
      {Object.entries(STATES).map(([name, state]) => (
        <Specimen key={name} label={name}>
          <ZorvanButton testID={name} {...props} {...state} />
        </Specimen>
      ))}
    </Specimens>
  );
}

/**
 * One story is generated per theme. The explicit Icon entry comes after the spread and so replaces
 * the generated one, adding the icon that theme needs to show.
 */
export default defineStories({
  component: Buttons,
  args: { text: 'Watch', onPress: action('onPress') } as ZorvanButtonProps,
  stories: {
    ...Object.fromEntries(Object.entries(ZorvanButtonTheme).map(([name, theme]) => [name, { theme }])),
    Icon: { theme: ZorvanButtonTheme.Icon, icon: { type } },
  },
});
