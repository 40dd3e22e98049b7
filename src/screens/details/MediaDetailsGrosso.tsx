import { useEffect, useState } from 'react';
import { startTimer } from '../../core/timers';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { PointerBackButton } from '../../ui/kit/buttons/PointerBackButton';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { joinInfo } from '../browse/info/mediaInfo';
import { DetailsActionButtons } from './actions/DetailsActionButtons';
import { useDetailsActions } from './actions/useDetailsActions';
import type { DetailsData } from './Details';
import { DetailsBackdrop } from './DetailsBackdrop';
import { DetailsFrame } from './DetailsFrame';
import { ExtrasSection } from './extras/ExtrasSection';
import { DetailsInfo } from './info/DetailsInfo';
import { getDetailsTitle } from './info/detailsFacts';
import { DetailsSections } from './sections/DetailsSections';
import type { DetailsPageProps } from './useDetailsPage';
import { useDetailsPage } from './useDetailsPage';
import { useEpisodesModal } from './useEpisodesModal';

const LONGEST_WAIT_MS = 1500;
/** As high as the screen. Wider, its middle would stand behind the texts. */
const pictureSize = { width: 1600, height: dimensions.canvas.height };

const styles = createStyles({
  section: {
    marginHorizontal: dimensions.screen.container.paddingHorizontal,
    // What arrives later grows downwards, and moves nothing.
    marginTop: 290,
  },
  info: { width: 1061 },
});

/** On a big screen: what the item is and what can be done with it, and below that what belongs to it. */
export function MediaDetailsGrosso() {
  return <DetailsFrame Page={Page} />;
}

function Page(props: DetailsPageProps) {
  const { t } = useTranslation();
  const { media, data } = props;
  const { play, pressEpisode, goBack, cast, trailers, related, popup } = useDetailsPage(props, {
    itemType: SwimlaneItemType.Tall,
  });
  const { showEpisodes, episodesModal } = useEpisodesModal(props, pressEpisode);
  const actions = useDetailsActions(data, { play, showEpisodes });
  const info = (
    <>
      <PointerBackButton onPress={goBack} />
      <View style={styles.section}>
        <View style={styles.info}>
          <DetailsInfo media={media} isWhole={data.isWhole} playableRecording={data.playableRecording} />
        </View>
        <DetailsActionButtons actions={actions} focusPriority={2} />
      </View>
    </>
  );
  const allTabs = [
    trailers && ({ label: 'newMediaDetails.extras', row: trailers } as const),
    related && ({ label: 'newMediaDetails.moreLikeThis', row: related } as const),
    // Nobody in it can be pressed.
    cast && ({ label: 'newMediaDetails.castAndCrew', row: cast } as const),
  ].flatMap((tab) => tab ?? []);
  const isAwaitingMore = useIsAwaitingMore(data);
  const tabs = isAwaitingMore ? [] : allTabs;
  const extras = {
    key: 'extras',
    label: joinInfo(tabs.map(({ label }) => t(label))),
    title: getDetailsTitle(media),
    content: <ExtrasSection tabs={tabs} />,
  };
  return (
    <>
      <DetailsBackdrop media={media} size={pictureSize} />
      <DetailsSections sections={[{ key: 'info', content: info }, ...(tabs.length > 0 ? [extras] : [])]} />
      {episodesModal}
      {popup}
    </>
  );
}

/** All that belongs to an item comes at once, unless similar items take too long. */
function useIsAwaitingMore({ isWhole, recommendations }: DetailsData): boolean {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => (isWhole ? startTimer(LONGEST_WAIT_MS, () => setIsLate(true)) : undefined), [isWhole]);
  return !isWhole || (!recommendations && !isLate);
}
