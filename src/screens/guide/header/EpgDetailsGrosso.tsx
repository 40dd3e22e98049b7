import { memo } from 'react';
import { mw } from '../../../core/mw';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import { isPiGOnEpgEnabled } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useIsMenuCalled } from '../../../ui/foundation/navigation/useIsMenuCalled';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { PointerBackButton } from '../../../ui/kit/buttons/PointerBackButton';
import { channelNameMarginLeft, channelsContainerWidth } from '../grid/gridDimensions';
import { ChannelNumberInput } from './ChannelNumberInput';
import { GuidePicture } from './GuidePicture';
import { ShortDetails } from './ShortDetails';

const { buttons, mainMenu, margins, overscan, radius, videoSize } = dimensions;

export const infoContainerHeight = 370;

const LOGO_WIDTH = channelsContainerWidth - channelNameMarginLeft - margins.xLarge;

const stylesUpdater = new LaterStylesUpdater(({ epgScreen }) =>
  createStyles({
    band: {
      flexDirection: 'row',
      height: infoContainerHeight,
      paddingTop: overscan.vertical,
      paddingHorizontal: channelNameMarginLeft,
      backgroundColor: epgScreen.topInfoContainer.background,
    },
    // And below its shade, where the picture finds no room.
    belowMenu: { paddingTop: 1.5 * mainMenu.height },
    hidden: { opacity: 0 },
    // In the margin, beside the logo.
    back: {
      top: overscan.vertical + (videoSize(LOGO_WIDTH).height - buttons.standard) / 2,
      start: (channelNameMarginLeft - dimensions.backButton.size) / 2,
    },
    // In line with the grid's programmes.
    details: { flex: 1, marginStart: margins.xLarge, marginEnd: margins.xxLarge },
    picture: {
      ...videoSize(480),
      borderRadius: radius.large,
      overflow: 'hidden',
      backgroundColor: epgScreen.grid.tile.unfocused,
    },
  }),
);

interface EpgDetailsGrossoProps {
  /** The focused programme, or its channel where none is known. */
  readonly media?: EventObject | ChannelObject;
  readonly digits: string;
  /** Off until the guide itself is drawn. */
  readonly hasPicture: boolean;
}

/** Tells about the focused programme, beside the running picture. */
export const EpgDetailsGrosso = memo(function EpgDetailsGrosso({ media, digits, hasPicture }: EpgDetailsGrossoProps) {
  const styles = useStyles(stylesUpdater);
  const hasMenu = useIsMenuCalled();
  const navigation = useNavigation();
  const channel = isEvent(media) ? mw.catalog.getChannelById(media.channelId) : media;
  return (
    <View testID="details" style={[styles.band, hasMenu && styles.belowMenu]}>
      {navigation.canGoBack() && <PointerBackButton style={styles.back} onPress={() => navigation.goBack()} />}
      {channel && !mw.configuration.oneChannelUIEnabled && (
        <ChannelNumberInput channel={channel} digits={digits} width={LOGO_WIDTH} />
      )}
      <View style={styles.details}>{media && <ShortDetails media={media} hasSynopsis={!hasMenu} />}</View>
      <View style={[styles.picture, hasMenu && styles.hidden]}>
        {isPiGOnEpgEnabled && hasPicture && <GuidePicture />}
      </View>
    </View>
  );
});
