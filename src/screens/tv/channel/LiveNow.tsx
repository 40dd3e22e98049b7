import { useTranslation } from '../../../i18n/useTranslation';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { navigateToZapper } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import { getAiringInfo } from '../../browse/info/laterMediaInfo';
import { getShownName } from '../../browse/info/mediaInfo';
import { MediaPreview } from '../../player/preview/MediaPreview';
import { useCurrentEvent } from '../useCurrentEvent';

const { margins, radius, screen, videoSize } = dimensions;

const picture = videoSize(576);

const stylesUpdater = new LaterStylesUpdater(({ tile, defaultColors }) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      marginBottom: margins.xxLarge,
      paddingHorizontal: screen.container.paddingHorizontal,
    },
    picture: {
      ...picture,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.large,
      marginEnd: margins.xLarge,
      overflow: 'hidden',
      // It is seen also while there is no picture, and radio has none.
      backgroundColor: tile.poster.placeholder.background,
    },
    texts: { flex: 1, alignItems: 'flex-start' },
    time: { color: defaultColors.secondaryText, marginBottom: margins.large },
  }),
);

interface LiveNowProps {
  readonly channel: ChannelObject;
  readonly contentLocation: string;
}

/** On big screens: the channel's picture, small and live, and the way to the television. */
export function LiveNow({ channel, contentLocation }: LiveNowProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const navigation = useNavigation();
  const event = useCurrentEvent(channel) ?? undefined;
  return (
    <View style={styles.row}>
      <View testID="channel_picture" style={styles.picture}>
        <ChannelIcon channel={channel} width={picture.width / 2} />
        <MediaPreview
          media={event}
          playerView={PlayerViews.ChannelDetails}
          contentLocation={contentLocation}
          playbackEnabled
          startMuted={false}
        />
      </View>
      <View style={styles.texts}>
        {event && (
          <>
            <ZorvanText textType={TextType.DialogTitle} numberOfLines={2}>
              {getShownName(event)}
            </ZorvanText>
            <ZorvanText textType={TextType.Body} numberOfLines={1} style={styles.time}>
              {getAiringInfo(event)}
            </ZorvanText>
          </>
        )}
        <ZorvanButton
          text={t(channel.isRadio ? 'newMediaDetails.listen' : 'newMediaDetails.watchChannel')}
          testID="button_watch_channel"
          theme={ZorvanButtonTheme.Quinary}
          onPress={() => navigateToZapper(navigation, { channelId: channel.id, contentLocation })}
        />
      </View>
    </View>
  );
}
