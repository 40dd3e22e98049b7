import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../../i18n/wording/episodes';
import { describeTimeLeft } from '../../../i18n/wording/mediaTimes';
import { isEvent, isLiveEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEpisode } from '../../../model/media/mediaParts';
import { getPlaybackProgress } from '../../../model/media/mediaProgress';
import { getSeriesName, getSportTeamsInfo } from '../../../model/media/mediaTitles';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useMediaRatingVisibility } from '../../../ui/foundation/ratings/ratingVisibility';
import { dotSeparator } from '../../../ui/foundation/text/dotSeparator';
import { TextType } from '../../../ui/foundation/text/TextType';
import { useLanguageNames } from '../../../ui/foundation/text/useLanguageNames';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { useIsStackScreen } from '../../../ui/frame/navigation/useIsStackScreen';
import { drawFlags } from '../../../ui/kit/flag/drawFlags';
import { useFocusEntry } from '../../../ui/kit/focus/useFocusEntry';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import { prepareEventIcons, prepareMediaIcons } from '../../browse/info/mediaIcons';
import { getRatingLabel, joinInfo, splitInfo } from '../../browse/info/mediaInfo';
import { RatingBox } from '../../browse/info/RatingBox';
import { RatingIconWithAdvisoriesComponent } from '../../browse/info/RatingIconWithAdvisoriesComponent';
import { TileIconsRow } from '../../browse/info/TileIcons';
import { timeTags } from '../../browse/info/tags';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { DetailsSynopsis } from './DetailsSynopsis';
import {
  formatRentalLeft,
  getDetailsFacts,
  getDetailsTitle,
  shouldDisplayNotEntitledLabel,
  shouldDisplayNotSubscribedLabel,
} from './detailsFacts';
import { NotEntitledLabel } from './NotEntitledLabel';
import { RecordingErrorLabel } from './RecordingErrorLabel';
import { RecordingLimitations } from './RecordingLimitations';
import type { EventRecordings } from './recordingFacts';
import { findWatched } from './recordingFacts';

const { margins } = dimensions;

const liveTags = { includeTags: timeTags, maxIcons: 0 };

const stylesUpdater = new LaterStylesUpdater(({ newMediaDetails }) =>
  createStyles({
    logo: { marginEnd: margins.xLarge },
    titles: { flexShrink: 1 },
    series: { color: newMediaDetails.separator },
    seriesLink: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', paddingVertical: margins.small },
    title: { ...defaultStyles.noOutline, color: newMediaDetails.title },
    teams: { color: newMediaDetails.label },
    // Each part has that margin, so that one which begins a further line stands below the first.
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      flexWrap: 'wrap',
      marginTop: margins.small,
      marginStart: -margins.medium,
    },
    facts: { maxWidth: `calc(100% - ${margins.medium}px)`, marginStart: margins.medium, color: newMediaDetails.label },
    icons: { marginStart: margins.medium },
    // Takes no room, so that the line neither grows nor breaks.
    notEntitled: { marginStart: margins.medium, marginEnd: '-100%', marginVertical: -margins.xsmall },
    note: { marginTop: margins.medium, color: newMediaDetails.label },
    // Takes its room also while how far it was watched is on its way.
    progress: {
      flexDirection: 'row',
      alignItems: 'center',
      height: margins.small,
      // On touch an arrow may stand below the synopsis.
      marginTop: isBigScreen ? margins.large : margins.xLarge,
      marginBottom: margins.small,
    },
    bar: isBigScreen ? { width: 480 } : { flex: 1 },
    timeLeft: { marginStart: margins.medium, color: newMediaDetails.label },
  }),
);

interface DetailsInfoProps {
  readonly media: MediaObject;
  /** Without it the viewer's rights are not known yet. */
  readonly isWhole?: boolean;
  /** Given, it tells how they are limited, and why one has failed. */
  readonly recordings?: EventRecordings;
  /** Of a programme. It tells how far that was watched, too. */
  readonly playableRecording?: RecordingObject;
  /** Without the synopsis and all that follows it, where another part of the screen tells that. */
  readonly isShort?: boolean;
  /** Of an episode's page that has no other way to its series. */
  readonly onSeriesPress?: () => void;
}

/** What is told about an item, down to how far it was watched. */
export function DetailsInfo(props: DetailsInfoProps) {
  const { media, isWhole, isShort, recordings, onSeriesPress } = props;
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const nameLanguage = useLanguageNames();
  const { ratingIconVisible } = useMediaRatingVisibility(media);
  const channel = isEvent(media) && !mw.configuration.oneChannelUIEnabled && mw.catalog.getChannelById(media.channelId);
  const isEpisode = findEpisode(media) !== undefined;
  const season = getEpisodeAndSeasonNumber(media, { showEpisode: false });
  const title = getDetailsTitle(media);
  const teams = getSportTeamsInfo(media);
  const rental = formatRentalLeft(media, t);
  const watched = findWatched(media, props.playableRecording);
  const progress = getPlaybackProgress(watched);
  const timeLeft = describeTimeLeft(watched, t);
  // Further lines begin with a fact, and not with its dot.
  const facts = splitInfo(getDetailsFacts(media, nameLanguage)).join(`\u00a0${dotSeparator} `);
  const icons = isEvent(media) ? prepareEventIcons(media) : isLiveEvent(media) && prepareMediaIcons(media, liveTags);
  const series = (
    <ZorvanText textType={TextType.SubheadMedium} numberOfLines={1} style={styles.series}>
      {joinInfo([getSeriesName(media), season])}
    </ZorvanText>
  );
  return (
    <View>
      <View style={defaultStyles.row}>
        {channel && (
          <View style={styles.logo}>
            <ChannelIcon channel={channel} width={isBigScreen ? 160 : 72} />
          </View>
        )}
        <View style={styles.titles}>
          {isEpisode && onSeriesPress ? (
            <Interactive testID="button_series" style={styles.seriesLink} onPress={onSeriesPress}>
              {series}
              <Icon type={IconType.ArrowRight} size={dimensions.icon.xxxsmall} color={styles.series.color} />
            </Interactive>
          ) : (
            isEpisode && series
          )}
          <ZorvanText
            {...useFocusEntry(useIsStackScreen() && !isShort)}
            role="heading"
            aria-level={1}
            textType={TextType.DetailsTitle}
            // The buttons of a big screen keep their place.
            numberOfLines={isBigScreen && !isShort ? 2 : undefined}
            style={styles.title}
            testID="title"
          >
            {title}
          </ZorvanText>
          {teams && teams !== title && (
            <ZorvanText textType={TextType.SubheadMedium} style={styles.teams} testID="sport_teams">
              {teams}
            </ZorvanText>
          )}
        </View>
      </View>
      <View style={styles.line}>
        {facts && (
          <ZorvanText textType={TextType.SubheadMedium} style={styles.facts} testID="facts">
            {drawFlags(facts)}
          </ZorvanText>
        )}
        {ratingIconVisible ? (
          <View style={styles.icons}>
            <RatingIconWithAdvisoriesComponent media={media} isBig showAdvisoryText />
          </View>
        ) : (
          <RatingBox rating={getRatingLabel(media)} />
        )}
        {icons && (
          <View style={styles.icons}>
            <TileIconsRow mediaIcons={icons} isBig />
          </View>
        )}
        {isBigScreen && isWhole && !isShort && shouldDisplayNotEntitledLabel(media) && (
          <NotEntitledLabel media={media} style={styles.notEntitled} />
        )}
      </View>
      {!isShort && (
        <>
          <RecordingErrorLabel recording={recordings?.singleRecording} />
          <DetailsSynopsis media={media} isExpected={!isWhole} heading={<DetailsInfo media={media} isShort />} />
          {shouldDisplayNotSubscribedLabel(media) && (
            <ZorvanText style={styles.note}>{t('mediaDetails.notSubscribedMessage')}</ZorvanText>
          )}
          {recordings && <RecordingLimitations media={media} recordings={recordings} />}
          {rental && <ZorvanText style={styles.note}>{rental}</ZorvanText>}
          <View style={styles.progress} testID="progress_bar">
            {progress > 0 && (
              <View style={styles.bar}>
                <ProgressBar progress={progress} />
              </View>
            )}
            {timeLeft && (
              <ZorvanText textType={TextType.Callout} style={styles.timeLeft}>
                {timeLeft}
              </ZorvanText>
            )}
          </View>
        </>
      )}
    </View>
  );
}
