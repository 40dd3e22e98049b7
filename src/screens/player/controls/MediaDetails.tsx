import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getEpisodeTitle, getMediaName } from '../../../model/media/mediaDescription';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { joinInfo } from '../../browse/info/mediaInfo';

const stylesUpdater = new LaterStylesUpdater(({ overlayMediaDetails }) =>
  createStyles({
    title: { color: overlayMediaDetails.text.focused },
    subtitle: { color: overlayMediaDetails.subtitle.focused },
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
  const subtitle = joinInfo([getEpisodeAndSeasonNumber(media), getEpisodeTitle(media)]);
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
      {subtitle !== '' && (
        <ZorvanText textType={TextType.PlayerSubtitle} numberOfLines={1} style={styles.subtitle}>
          {subtitle}
        </ZorvanText>
      )}
    </View>
  );
}
