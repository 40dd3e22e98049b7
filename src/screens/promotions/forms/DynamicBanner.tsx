import { memo } from 'react';
import { MINUTE_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getProductionYear } from '../../../model/media/mediaDescription';
import { getMediaRatingValue } from '../../../model/parental/parentalControl';
import { PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import * as mediaInfo from '../../browse/info/mediaInfo';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { getPosterUrl } from '../../browse/tiles/pictures';
import { useAiring } from '../../browse/tiles/useAiring';
import { Backdrop, backdropSize } from './Backdrop';
import './banner.css';

const { margins, screen, radius, icon, opacity } = dimensions;

const stylesUpdater = new StylesUpdater(({ promotionalBanner, tile, defaultColors }) =>
  createStyles({
    // Every line has its place whether or not the item fills it, so that the eye finds it where it was.
    texts: { position: 'absolute', top: 156, start: screen.container.paddingHorizontal, width: 1040 },
    line: { flexDirection: 'row', alignItems: 'center', height: 42 },
    live: {
      marginEnd: margins.medium,
      paddingHorizontal: 12,
      paddingVertical: margins.xsmall,
      borderRadius: radius.small,
      backgroundColor: tile.liveLabel.background,
      color: tile.liveLabel.text,
      letterSpacing: 1,
    },
    source: { color: defaultColors.secondaryText },
    title: { marginVertical: margins.small },
    facts: { color: promotionalBanner.metadata.text },
    rating: {
      marginStart: margins.medium,
      paddingHorizontal: margins.small,
      borderWidth: 2,
      borderRadius: radius.small,
      borderColor: transparent(promotionalBanner.metadata.text, opacity.low),
    },
    lock: { marginStart: margins.medium },
    progress: { width: 200, marginHorizontal: margins.large },
    synopsis: {
      width: 860,
      marginTop: margins.medium,
      color: transparent(promotionalBanner.synopsis.text, opacity.xxhigh),
    },
  }),
);

interface DynamicBannerProps {
  readonly media: MediaObject;
  readonly isOnNow: boolean;
}

/** Tells about the focused item; for a channel, about what is on. */
export const DynamicBanner = memo(function DynamicBanner({ media, isOnNow }: DynamicBannerProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { channel, event } = useAiring(media, isOnNow);
  const subject = event ?? channel ?? media;
  const rating = getMediaRatingValue(subject);
  const genres = mediaInfo.getGenres(subject).slice(0, 2);
  const number = channel && mediaInfo.getChannelNumber(channel);
  const source =
    channel && event
      ? [number, mediaInfo.getShownName(channel), genres[0]]
      : [number && t('media.channel', { number }), ...genres];
  const episode = getEpisodeAndSeasonNumber(subject);
  const facts = event
    ? [episode, mediaInfo.getAiringInfo(event)]
    : [episode, getProductionYear(subject), getFormattedDuration(subject)];

  return (
    <>
      <Backdrop url={subject === channel ? '' : getPosterUrl(subject, PictureType.Background, backdropSize)} />
      <View style={styles.texts} testID="dynamic_banner">
        <View style={styles.line}>
          {event?.isNow && (
            <ZorvanText textType={TextType.PosterTag} upperCase style={styles.live}>
              {t('media.onNow')}
            </ZorvanText>
          )}
          <ZorvanText numberOfLines={1} style={styles.source}>
            {mediaInfo.joinInfo(source)}
          </ZorvanText>
        </View>
        <ZorvanText textType={TextType.PromoBannerTitle} numberOfLines={1} style={styles.title}>
          {mediaInfo.getShownName(subject)}
        </ZorvanText>
        <View style={styles.line}>
          <ZorvanText style={styles.facts}>{mediaInfo.joinInfo(facts)}</ZorvanText>
          {event?.isNow && (
            <>
              <View style={styles.progress}>
                <ProgressBar progress={event.progress} />
              </View>
              <ZorvanText style={styles.source}>{t('media.minutesLeft', { minutes: minutesLeft(event) })}</ZorvanText>
            </>
          )}
          {rating ? (
            <ZorvanText textType={TextType.PosterTag} style={styles.rating}>
              {rating}
            </ZorvanText>
          ) : null}
          {subject.isBlocked() && (
            <View style={styles.lock}>
              <Icon type={IconType.Lock} size={icon.small} />
            </View>
          )}
        </View>
        <ZorvanText numberOfLines={3} style={styles.synopsis}>
          {mediaInfo.getSynopsis(subject)}
        </ZorvanText>
      </View>
    </>
  );
});

function minutesLeft({ end }: EventObject): number {
  // Rounded down, the whole last minute would read "0 min left".
  return Math.ceil((end.getTime() - Date.now()) / MINUTE_MS);
}
