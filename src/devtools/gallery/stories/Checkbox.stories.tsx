/*
 * Shows the checkbox in its selected, filled and disabled looks, including disabled and filled
 * together. Selection is fixed by the story and the press handler does nothing, so pressing does
 * not toggle it.
 */
import { doNothing } from '../../../core/stableDefaults';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { addLaterColors } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { StylesUpdater } from '../../../ui/foundation/theme/StylesUpdater';
import type { CheckboxProps } from '../../../ui/kit/controls/Checkbox';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { defineStories } from '../defineStories';

function Story(props: CheckboxProps) {
  return (
    <View style={defaultStyles.view}>
      <Checkbox {...props} />
    </View>
  );
}

/**
 * The border colour is derived from the base colours when the module loads, so it stays the same
 * if the active theme changes later.
 */
export default defineStories<CheckboxProps>({
  component: Story,
  args: {
    selected: false,
    disabled: false,
    borderColor: addLaterColors(StylesUpdater.baseColors).checkbox.icon.unfocused,
    size: dimensions.icon.xxsmall,
    fill: false,
    onPress: doNothing,
  },
  stories: {
    default: {},
    selected: { selected: true },
    fill: { fill: true },
    disabled: { disabled: true },
    'disabled fill': { disabled: true, fill: true },
  },
});
