import { memo } from 'react';
import { formatTime } from '../../i18n/formatTime';
import { useTranslation } from '../../i18n/useTranslation';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { NO_CHANNEL_NUMBER } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { getValue } from '../../ui/foundation/getValue';
import { TextType } from '../../ui/foundation/text/TextType';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../browse/info/ChannelIcon';
import { getShownName } from '../browse/info/mediaInfo';
import { useCurrentEvent } from './useCurrentEvent';

const { margins, radius, opacity } = dimensions;

const LOGO_WIDTH = getValue({ defaultValue: 240, mobile: 72, tablet: 128 });
const BAR_HEIGHT = getValue({ defaultValue: 8, mobile: 4 });
const NO_BREAK_SPACE = '\u00A0';

export const bannerStyles = new LaterStylesUpdater(({ defaultColors, progressBar, tags, tvScreen }) =>
  createStyles({
    banner: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: margins.large,
      paddingHorizontal: margins.xLarge,
      borderRadius: radius.xLarge,
      borderWidth: 1,
      borderColor: transparent(defaultColors.text, opacity.xxxlow),
      backgroundColor: transparent(tvScreen.overlay.shade, opacity.xxhigh),
    },
    details: { flex: 1, marginStart: margins.xLarge },
    row: { flexDirection: 'row', alignItems: 'center' },
    number: { color: defaultColors.accent, marginEnd: margins.medium },
    name: { flexShrink: 1 },
    tag: {
      marginHorizontal: margins.medium,
      paddingHorizontal: margins.small + margins.xsmall,
      paddingVertical: margins.xsmall,
      borderRadius: radius.small,
      color: tags.liveBroadcast.now.text,
      backgroundColor: tags.liveBroadcast.now.background,
    },
    clock: { marginStart: 'auto', color: tvScreen.clock },
    title: { marginVertical: margins.xsmall },
    time: { color: defaultColors.secondaryText },
    bar: {
      flex: 1,
      flexDirection: 'row',
      height: BAR_HEIGHT,
      marginHorizontal: margins.medium,
      borderRadius: BAR_HEIGHT,
      backgroundColor: transparent(progressBar.segment.seekableFuture, opacity.xlow),
    },
    aired: { borderRadius: BAR_HEIGHT, backgroundColor: progressBar.segment.seekablePast },
    absent: { opacity: 0 },
  }),
);

/** Keeps its height whatever it knows, so that nothing jumps while the viewer zaps. */
export const ChannelBanner = memo(function ChannelBanner({ channel }: { readonly channel: ChannelObject }) {
  const styles = useStyles(bannerStyles);
  const { t } = useTranslation();
  const event = useCurrentEvent(channel);

  const titleOf = (known: EventObject | null) => {
    if (!known) return t('tvScreen.noProgramme');
    return known.isBlocked() ? t('tvScreen.lockedProgramme') : getShownName(known);
  };

  return (
    <View testID="channel_banner" style={styles.banner}>
      <ChannelIcon channel={channel} width={LOGO_WIDTH} />
      <View style={styles.details}>
        <View style={styles.row}>
          {channel.lcn !== NO_CHANNEL_NUMBER && (
            <ZorvanText testID="channel_number" textType={TextType.Title1} style={styles.number}>
              {channel.lcn}
            </ZorvanText>
          )}
          <ZorvanText testID="channel_name" textType={TextType.PlayerSubtitle} numberOfLines={1} style={styles.name}>
            {channel.name}
          </ZorvanText>
          <ZorvanText textType={TextType.PosterTag} upperCase style={styles.tag}>
            {t(channel.isRadio ? 'tvScreen.radio' : 'tvScreen.live')}
          </ZorvanText>
          <ZorvanText textType={TextType.PlayerSubtitle} style={styles.clock}>
            {formatTime(Date.now())}
          </ZorvanText>
        </View>
        <ZorvanText testID="event_title" textType={TextType.PlayerTitle} numberOfLines={1} style={styles.title}>
          {event === undefined ? NO_BREAK_SPACE : titleOf(event)}
        </ZorvanText>
        <View style={[styles.row, !event && styles.absent]}>
          <ZorvanText textType={TextType.Callout} style={styles.time}>
            {event ? formatTime(event.start) : NO_BREAK_SPACE}
          </ZorvanText>
          <View style={styles.bar}>
            <View style={[styles.aired, { width: `${(event?.progress ?? 0) * 100}%` }]} />
          </View>
          <ZorvanText textType={TextType.Callout} style={styles.time}>
            {event ? formatTime(event.end) : NO_BREAK_SPACE}
          </ZorvanText>
        </View>
      </View>
    </View>
  );
});
