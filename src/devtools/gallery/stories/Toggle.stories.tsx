/*
 * Shows a toggle that can really be switched, with its size and colours open to change. Story
 * holds the value itself, starting from the active arg, and flips it on each press. The starting
 * sizes and colours come from the theme and are read once, when the module loads.
 */
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { usePropsDependentState } from '../../../ui/foundation/hooks/usePropsDependentState';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { addLaterColors } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { StylesUpdater } from '../../../ui/foundation/theme/StylesUpdater';
import type { ToggleProps } from '../../../ui/kit/controls/Toggle';
import { Toggle } from '../../../ui/kit/controls/Toggle';
import { defineStories } from '../defineStories';

interface Props extends ToggleProps {
  readonly active?: boolean;
}

/**
 * The value and onPress come after the spread props, so the story's own state wins over anything
 * passed in.
 */
function Story({ active = false, ...props }: Props) {
  const [value, setValue] = usePropsDependentState(active);
  return (
    <View style={defaultStyles.view}>
      <Toggle {...props} value={value} onPress={() => setValue(!value)} />
    </View>
  );
}

const { height, width, focused } = dimensions.toggleSwitch;
/**
 * The later colours are added to the base ones before toggleSwitch is read from the result.
 */
const colors = addLaterColors(StylesUpdater.baseColors).toggleSwitch;
const TRACK_COLORS = ['#1f4a38', '#ff6161'];

/**
 * The border starts at the focused width on big screens and at 0 elsewhere. Each colour control
 * lists the theme's own colour first, so the starting look can be chosen again.
 */
export default defineStories<Props>({
  component: Story,
  args: {
    height,
    width,
    borderWidth: isBigScreen ? focused.borderWidth : 0,
    disabled: false,
    activeColor: colors.active,
    inactiveColor: colors.notActive,
    knobColor: colors.knob,
  },
  controls: {
    activeColor: [colors.active, ...TRACK_COLORS],
    inactiveColor: [colors.notActive, ...TRACK_COLORS],
    knobColor: [colors.knob, 'white', '#fcb52a'],
  },
  stories: { Default: {}, Disabled: { disabled: true }, Active: { active: true } },
});
