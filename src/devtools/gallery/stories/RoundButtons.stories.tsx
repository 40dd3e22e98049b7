/*
 * Lines up a back button, an icon with a tooltip and one icon button for each entry of STATES. An
 * entry holds only what differs, and RoundButtons spreads it over the props that the buttons
 * share.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { BackButton } from '../../../ui/kit/buttons/BackButton';
import type { IconButtonProps } from '../../../ui/kit/buttons/IconButton';
import { IconButton } from '../../../ui/kit/buttons/IconButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Tooltip } from '../../../ui/kit/Tooltip';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const { icon, margins } = dimensions;

/**
 * The key becomes label, description and React key. Entries are spread last, so a prop given here
 * wins over the shared one of the same name, onPress included.
 */
const STATES: Record<string, IconButtonProps> = {
  IconButton: { focusPriority: 1 },
  selected: { selected: true },
  disabled: { disabled: true },
  overlay: {
    // Moved by half a small icon from the start edge and by as much upwards: for a small icon of
    // 24 that is a start of 12 and a top of -12.
    renderImageOverlay: () => <ZorvanText style={{ start: icon.small / 2, top: -icon.small / 2 }}>{3}</ZorvanText>,
  },
};

/**
 * The handler goes to the icon buttons alone; the back button reports through its own goBack
 * action.
 */
function RoundButtons({ onPress }: { readonly onPress: () => void }) {
  return (
    <View style={{ paddingTop: margins.huge }}>
      <BackButton navigation={{ goBack: action('goBack') }} />
      <Specimens>
        <Specimen label="Tooltip">
          <Tooltip text="Search">
            <Icon type={IconType.Search} />
          </Tooltip>
        </Specimen>
        {Object.entries(STATES).map(([name, state]) => (
          <Specimen key={name} label={name}>
            <IconButton
              description={name}
              buttonSize={icon.large}
              buttonStyle={{ width: icon.xlarge, height: icon.xlarge }}
              menuIconSelectionBorderSize={margins.xsmall}
              iconComponent={<Icon type={IconType.Search} size={icon.small} />}
              onPress={onPress}
              {...state}
            />
          </Specimen>
        ))}
      </Specimens>
    </View>
  );
}

export default defineStories({
  component: RoundButtons,
  args: { onPress: action('onPress') },
  stories: { Default: {} },
});
