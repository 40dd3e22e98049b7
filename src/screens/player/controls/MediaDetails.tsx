import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getEpisodeTitle, getMediaName } from '../../../model/media/mediaDescription';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useMediaRatingMetadata } from '../../../ui/foundation/mwHooks/useMediaRatingMetadata';
import { isExtendedRatingIconVisible } from '../../../ui/foundation/ratings/ratingVisibility';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getAiringInfo, getGenres, getRatingLabel, joinInfo } from '../../browse/info/mediaInfo';
import { RatingBox } from '../../browse/info/RatingBox';
import {
  RatingIconWithAdvisoriesComponent,
  useAdvisoriesText,
} from '../../browse/info/RatingIconWithAdvisoriesComponent';
import { useFirstLineWidth } from './useFirstLineWidth';

const stylesUpdater = new LaterStylesUpdater(({ overlayMediaDetails }) =>
  createStyles({
    title: { color: overlayMediaDetails.text.focused },
    subtitle: {
      flexShrink: 1,
      // A fact that the line has no room for is left out, not cut.
      height: getLineHeight(TextType.PlayerSubtitle),
      overflow: 'hidden',
      color: overlayMediaDetails.subtitle.focused,
    },
    badge: { marginStart: dimensions.margins.medium },
  }),
);

/** What plays, as far as it must be said over its picture. */
export function MediaDetails({
  media,
  titleLineCount = 1,
}: {
  readonly media: MediaObject;
  readonly titleLineCount?: number;
}) {
  const styles = useStyles(stylesUpdater);
  const facts = joinInfo([
    getEpisodeAndSeasonNumber(media),
    getEpisodeTitle(media),
    isEvent(media) ? getAiringInfo(media) : getFormattedDuration(media),
    ...getGenres(media).slice(0, 2),
  ]);
  const { element, onRoomLayout } = useFirstLineWidth(facts);
  const rating = getRatingLabel(media);
  const hasBadge = isExtendedRatingIconVisible(useMediaRatingMetadata(media));
  // The reasons for a rating take the room of the facts, where they must be told.
  const hasReasons = useAdvisoriesText(media, hasBadge) !== '';
  return (
    <View>
      <ZorvanText
        testID="player_title"
        textType={TextType.PlayerTitle}
        numberOfLines={titleLineCount}
        style={styles.title}
      >
        {getMediaName(media)}
      </ZorvanText>
      {(facts || rating) && (
        <View style={defaultStyles.row} onLayout={onRoomLayout}>
          {!hasReasons && (
            <ZorvanText ref={element} textType={TextType.PlayerSubtitle} style={styles.subtitle}>
              {facts}
            </ZorvanText>
          )}
          {hasBadge ? (
            <View style={!hasReasons && styles.badge}>
              <RatingIconWithAdvisoriesComponent media={media} isBig showAdvisoryText />
            </View>
          ) : (
            <RatingBox rating={rating} />
          )}
        </View>
      )}
    </View>
  );
}
