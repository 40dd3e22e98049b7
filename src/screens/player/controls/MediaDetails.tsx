import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getEpisodeTitle, getMediaName } from '../../../model/media/mediaDescription';
import { getMediaRatingValue } from '../../../model/parental/parentalControl';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getAiringInfo, getGenres, joinInfo } from '../../browse/info/mediaInfo';
import { RatingBox } from '../../browse/info/RatingBox';

const stylesUpdater = new LaterStylesUpdater(({ overlayMediaDetails }) =>
  createStyles({
    title: { color: overlayMediaDetails.text.focused },
    line: { flexDirection: 'row', alignItems: 'center' },
    subtitle: {
      flexShrink: 1,
      // A fact that the line has no room for is left out, not cut.
      height: getLineHeight(TextType.PlayerSubtitle),
      overflow: 'hidden',
      color: overlayMediaDetails.subtitle.focused,
    },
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
  const rating = getMediaRatingValue(media);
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
        <View style={styles.line}>
          <ZorvanText textType={TextType.PlayerSubtitle} style={styles.subtitle}>
            {facts}
          </ZorvanText>
          <RatingBox rating={rating} />
        </View>
      )}
    </View>
  );
}
