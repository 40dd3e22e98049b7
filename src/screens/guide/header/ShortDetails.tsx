import { memo } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeInfo } from '../../../i18n/wording/episodes';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import { getSportTeamsInfo } from '../../../model/media/mediaDescription';
import { getMediaRatingValue } from '../../../model/parental/parentalControl';
import { isBigScreen } from '../../../platform/flags';
import { fadeIn } from '../../../ui/foundation/animation/browserMotion';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { prepareEventIcons } from '../../browse/info/mediaIcons';
import { getAiringInfo, getGenres, getShownName, getSynopsis, joinInfo } from '../../browse/info/mediaInfo';
import { RatingBox } from '../../browse/info/RatingBox';
import { TileIconsRow } from '../../browse/info/TileIcons';
import { defaultIncludeTags } from '../defaultIncludeTags';
import { useRedrawByClock } from '../useRedrawByClock';

const { margins } = dimensions;

const stylesUpdater = new StylesUpdater(({ defaultColors }) =>
  createStyles({
    row: { flexDirection: 'row', alignItems: 'center' },
    now: { color: defaultColors.accent, marginEnd: margins.medium },
    secondary: { color: defaultColors.secondaryText },
    // Most often the programme is only on its way.
    late: {
      animationName: fadeIn,
      animationDuration: '300ms',
      animationDelay: '1000ms',
      animationFillMode: 'backwards',
    },
    title: { flexShrink: 1, marginEnd: margins.medium },
    synopsis: { marginTop: margins.medium },
  }),
);

interface ShortDetailsProps {
  /** A channel where nothing is known of its programme. */
  readonly media: EventObject | ChannelObject;
  readonly titleNumberOfLines?: number;
  readonly descriptionNumberOfLines: number;
}

/** Names what is focused or pressed in the guide. */
export const ShortDetails = memo(function ShortDetails({
  media,
  titleNumberOfLines = 1,
  descriptionNumberOfLines,
}: ShortDetailsProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  useRedrawByClock();
  const event = isEvent(media) ? media : undefined;
  const channel = isEvent(media) ? mw.catalog.getChannelById(media.channelId) : media;
  const title = getShownName(media);
  const teams = getSportTeamsInfo(media);
  const facts = event && [getEpisodeInfo(event), getFormattedDuration(event), getGenres(event).join(', ')];
  const tags = prepareEventIcons(event, { includeTags: defaultIncludeTags, maxIcons: 0, blocked: event?.isBlocked() });
  return (
    <View testID="short_details">
      {event && (
        <View style={styles.row}>
          {event.isNow && (
            <ZorvanText textType={TextType.SubheadBold} style={styles.now}>
              {t('common.now')}
            </ZorvanText>
          )}
          <ZorvanText textType={TextType.SubheadMedium} testID="short_details_heading" style={styles.secondary}>
            {getAiringInfo(event)}
          </ZorvanText>
        </View>
      )}
      <View style={styles.row}>
        <ZorvanText
          textType={isBigScreen ? TextType.PlayerTitle : TextType.Title1}
          numberOfLines={titleNumberOfLines}
          testID="short_details_title"
          style={styles.title}
        >
          {title}
        </ZorvanText>
        <TileIconsRow mediaIcons={tags} isBig />
      </View>
      {teams && teams !== title ? (
        <ZorvanText textType={TextType.SubheadRegular} numberOfLines={1}>
          {teams}
        </ZorvanText>
      ) : null}
      <View style={styles.row}>
        <ZorvanText
          textType={TextType.SubheadRegular}
          numberOfLines={1}
          style={[styles.secondary, !facts && styles.late]}
        >
          {facts ? joinInfo(facts) : t('epg.noInformation')}
        </ZorvanText>
        <RatingBox rating={event && getMediaRatingValue(event)} />
      </View>
      <ZorvanText
        textType={TextType.Body}
        numberOfLines={descriptionNumberOfLines}
        testID="short_details_description"
        style={styles.synopsis}
      >
        {channel?.isSubscribed === false ? t('mediaDetails.notSubscribedMessage') : getSynopsis(media)}
      </ZorvanText>
    </View>
  );
});
