import { useRef, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isLiveEvent, isSeries } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { PointerBackButton } from '../../../ui/kit/buttons/PointerBackButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import { StandaloneSwimlaneGrosso } from '../../../ui/kit/rows/StandaloneSwimlaneGrosso';
import { backdropSize } from '../../promotions/forms/Backdrop';
import { DetailsActionButtons } from '../actions/DetailsActionButtons';
import { DetailsBackdrop } from '../DetailsBackdrop';
import { DetailsFrame } from '../DetailsFrame';
import type { ListedEpisode } from '../episodes/SeriesEpisodes';
import { listPeople } from '../extras/extrasRows';
import { DetailsInfo } from '../info/DetailsInfo';
import { getSeasonOptions } from '../seasons';
import type { DetailsPageProps } from '../useDetailsPage';
import { useDetailsPage } from '../useDetailsPage';
import { CastNames } from './CastNames';
import { EpisodesRow, episodesRowHeight } from './EpisodesRow';
import { useShownActions } from './useShownActions';
import { useShownEpisode } from './useShownEpisode';

const { margins, screen } = dimensions;
const { paddingHorizontal, paddingTop } = screen.container;
/** Further on the picture would show through. */
const TEXT_WIDTH = 880;
/** Below the episodes the next heading comes into sight, and tells that there is more. */
const PEEK = 114;
/** The picture ends there, and a row below shows its own pictures but no cut texts. */
const HEAD_HEIGHT = backdropSize.height + margins.small;
const episodesHeight = margins.xxLarge + episodesRowHeight;

const styles = createStyles({
  // What arrives later grows upwards, and moves neither the buttons nor what stands below them.
  head: { justifyContent: 'flex-end', paddingTop, marginHorizontal: paddingHorizontal },
  episodes: { marginTop: margins.xxLarge },
  info: { width: TEXT_WIDTH },
  more: { paddingTop },
  cast: { width: 1200, marginHorizontal: paddingHorizontal, marginBottom: margins.xxLarge },
});

const canShow = (media: MediaObject) => !isLiveEvent(media);

/** On a big screen: one page that scrolls. That of a series is about the episode to which the viewer comes in its row. */
export function ScrollingDetailsScreen() {
  return <DetailsFrame Page={Page} canShow={canShow} />;
}

function Page(props: DetailsPageProps) {
  const { t } = useTranslation();
  const { height } = useScreenInfo().size;
  const { shown, shownIndex, episodes, hasEpisodes, season, seasons, ...choice } = useShownEpisode(props);
  const media = shown.media ?? props.media;
  const { play, pressEpisode: watchEpisode, trailers, popup, ...page } = useDetailsPage({ ...props, media });
  // The sections above it come with the whole record, and would push it away.
  const related = props.data.isWhole ? page.related : undefined;

  const [isChoosingSeason, setIsChoosingSeason] = useState(false);
  const { actions, pressShown, isPlayable } = useShownActions(shown, season, {
    play,
    showEpisodes: isSeries(props.media) ? () => setIsChoosingSeason(true) : undefined,
  });
  const pressEpisode = (episode: ListedEpisode) => {
    if (pressShown && episode.equals(media)) void pressShown();
    else watchEpisode(episode);
  };

  const people = listPeople(media);
  const sectionCount = [people.length > 0, trailers, related].filter(Boolean).length;
  // A single one comes into sight without pushing the texts out of it. Several take the screen's place at once.
  const fillsScreen = hasEpisodes ? sectionCount > 0 : sectionCount > 1;

  const firstButton = useRef<InteractiveHandle>(null);
  const isBelow = useRef(false);
  useBackPressCapture(() => isBelow.current && firstButton.current?.forceFocus().success === true);

  return (
    <>
      <FocusParent
        debugName="ScrollingDetails"
        enterStrategy="byPriority"
        rememberLastFocused
        style={defaultStyles.flex1}
      >
        <ZorvanScrollView fixedFocusBehaviour showsVerticalScrollIndicator={false}>
          <DetailsBackdrop media={props.media} />
          <View data-scroll-section>
            <PointerBackButton onPress={page.goBack} />
            <View style={[styles.head, { minHeight: hasEpisodes ? height - episodesHeight - PEEK : HEAD_HEIGHT }]}>
              <View style={styles.info}>
                <DetailsInfo
                  media={media}
                  isWhole={shown.isWhole}
                  recordings={shown}
                  playableRecording={shown.playableRecording}
                />
              </View>
              <DetailsActionButtons actions={actions} focusPriority={2} firstButton={firstButton} />
            </View>
            {hasEpisodes && (
              <View style={styles.episodes}>
                <EpisodesRow
                  key={season?.id}
                  episodes={episodes}
                  shownIndex={shownIndex}
                  isPlayable={isPlayable}
                  onPress={pressEpisode}
                  onFocus={choice.chooseEpisode}
                />
              </View>
            )}
          </View>
          <FocusParent
            debugName="ScrollingDetails.more"
            onFocusEnter={() => {
              isBelow.current = true;
            }}
            onFocusEscape={() => {
              isBelow.current = false;
            }}
          >
            <View data-scroll-section style={[sectionCount > 0 && styles.more, fillsScreen && { minHeight: height }]}>
              {people.length > 0 && (
                <View style={styles.cast}>
                  <CastNames people={people} />
                </View>
              )}
              {trailers && <StandaloneSwimlaneGrosso row={trailers} />}
              {related && <StandaloneSwimlaneGrosso row={related} />}
            </View>
          </FocusParent>
        </ZorvanScrollView>
      </FocusParent>
      <ModalSelect
        visible={isChoosingSeason}
        accessibilityLabel={t('newMediaDetails.seasons')}
        options={getSeasonOptions(seasons, t)}
        value={season?.id}
        onChange={(id) => {
          setIsChoosingSeason(false);
          if (id) choice.chooseSeason(id);
        }}
        onClose={() => setIsChoosingSeason(false)}
      />
      {popup}
    </>
  );
}
