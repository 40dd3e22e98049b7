import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ChannelFilter } from '../../guide/bar/ChannelFilter';
import type { GuideChannels } from '../../guide/useGuideChannels';

const { buttons, channelsFilterButton, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ epgScreen }) =>
  createStyles({
    button: {
      position: 'absolute',
      alignSelf: 'center',
      marginVertical: channelsFilterButton.marginVertical,
      borderRadius: radius.max,
      backgroundColor: epgScreen.grid.detailsPopup.background,
    },
  }),
);

/** What a list leaves below its last row for the button. */
export const filterButtonSpace = buttons.standard + 2 * channelsFilterButton.marginVertical;

interface FloatingChannelFilterProps extends Pick<GuideChannels, 'channelList'> {
  readonly bottom: number;
}

/** Chooses the channels that all lists show, within reach of the thumb. */
export function FloatingChannelFilter({ channelList, bottom }: FloatingChannelFilterProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.button, { bottom }]}>
      <ChannelFilter channelList={channelList} />
    </View>
  );
}
