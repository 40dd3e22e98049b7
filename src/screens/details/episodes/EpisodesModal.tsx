import { useEffect, useRef, useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { findEpisode } from '../../../model/media/mediaParts';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import { ContentLocation, PlayerEvent } from '../../../playback/playerEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { usePlayerEventListener } from '../../../ui/foundation/mwHooks/usePlayerEventListener';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { openMediaDetails } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { BigScreenHeader } from '../../../ui/frame/screen/BigScreenHeader';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { reveal } from '../../../ui/kit/focus/platformFocus';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { useArrowsListener } from '../../../ui/kit/input/useArrowsListener';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { FullScreenModal } from '../../../ui/kit/modal/FullScreenModal';
import { findRowItem } from '../../../ui/kit/rows/findRowItem';
import { List } from '../../../ui/kit/rows/List';
import { useBrowseTheme } from '../../browse/browseTheme';
import { ListNotice } from '../../browse/collection/ListNotice';
import { RowTitle } from '../../browse/tiles/RowTitle';
import { swimlaneHeaderHeight } from '../../browse/tiles/tileDimensions';
import type { DetailsData } from '../Details';
import { DetailsInfo } from '../info/DetailsInfo';
import { nameSeason } from '../seasons';
import { FocusedEpisode } from './EpisodeTile';
import type { ListedEpisode } from './SeriesEpisodes';
import { useEpisodes } from './useEpisodes';

const { margins, screen } = dimensions;
const { seasonsWidth } = laterDimensions.episodes;

const TOP = 102;
const INFO_HEIGHT = 210;

const styles = createStyles({
  page: { flexDirection: 'row', width: '100%', height: '100%' },
  column: { width: seasonsWidth, paddingStart: screen.container.paddingHorizontal },
  header: { paddingHorizontal: 0 },
  // The seasons below it must not move with each episode.
  info: { height: INFO_HEIGHT, marginVertical: margins.xLarge, overflow: 'hidden' },
  seasons: { flex: 1 },
  season: { alignSelf: 'flex-start', minWidth: 260, marginBottom: margins.medium },
});

/** Of the first episodes in the list: there the season before must be on its way. */
const EARLIER_AHEAD = 3;

function splitAt(seasons: readonly SeriesObject[], id?: string) {
  const start = seasons.findIndex((season) => season.id === id);
  return { earlierSeasons: seasons.slice(0, Math.max(0, start)), seasons: seasons.slice(Math.max(0, start)) };
}

interface EpisodesModalProps extends Pick<DetailsData, 'seasonFolders'> {
  readonly series: SeriesObject;
  readonly firstSeasonId?: string;
  readonly onPress: (episode: ListedEpisode) => void;
  readonly onClose: () => void;
}

/**
 * All episodes of a series on a big screen. A season leads at once to its first one, and from there they go on into the
 * seasons around it. What an episode opens covers the list, and Back returns to that episode, or to the last one that
 * has played since.
 */
export function EpisodesModal({ series, seasonFolders, firstSeasonId, onPress, onClose }: EpisodesModalProps) {
  const { t } = useTranslation();
  const theme = useBrowseTheme();
  const navigation = useNavigation();
  const { width, height } = useScreenInfo().size;
  const { seasons } = series;
  /** Each press on a season makes a new list, also one on the season that the list has begun with. */
  const [list, setList] = useState(() => ({ key: 0, ...splitAt(seasons, firstSeasonId) }));
  const { episodes, isEmpty, list: episodesList } = useEpisodes({ ...list, series, seasonFolders });
  const { items } = episodes;
  const [focused, setFocused] = useState<ListedEpisode>();
  const currentId = findEpisode(focused)?.seasonId ?? list.seasons[0]?.id;

  const view = useRef<HTMLDivElement>(null);
  const [opened, setOpened] = useState<ListedEpisode>();
  const openedIndex = opened ? items.indexOf(opened) : -1;
  const press = useFunction((episode: ListedEpisode) => {
    setOpened(episode);
    onPress(episode);
  });
  const showDetails = useFunction((episode: ListedEpisode) => {
    setOpened(episode);
    openMediaDetails(navigation, episode, ContentLocation.Other);
  });
  const player = mw.players.main;
  const followPlayer = () => {
    const index = items.findIndex((episode) => episode.equals(player.getCurrentMedia()));
    if (index < 0) return;
    setOpened(items[index]);
    // The next one may begin by itself, while the list is covered and asks for nothing.
    episodes.need(index + 2);
  };
  usePlayerEventListener(PlayerEvent.Ready, followPlayer, player);
  const renderFocused = useFunction((episode: ListedEpisode) => (
    <FocusedEpisode episode={episode} onMoreInfo={showDetails} />
  ));
  useArrowsListener(() => {
    // The list tells of a move later than it shows it, and an arrow may come before that.
    const line = findRowItem(view.current?.querySelector('[data-focused="true"]') ?? null)?.rowId;
    const episode = items[Number(line)];
    if (!episode) return false;
    showDetails(episode);
    return true;
  }, [Direction.Right]);
  const { isScreenFocused } = useIsScreenFocused();

  const getHeading = (episode: ListedEpisode, index: number) => {
    const season = findEpisode(episode);
    if (!season || season.seasonNumber <= 0 || season.seasonId === findEpisode(items[index - 1])?.seasonId)
      return undefined;
    const element = <RowTitle>{t('common.seasonNumberFull', { seasonNumber: season.seasonNumber })}</RowTitle>;
    return { element, height: swimlaneHeaderHeight };
  };
  return (
    <FullScreenModal
      visible
      accessibilityLabel={t('newMediaDetails.seasons')}
      testID="modal_select_season"
      onClose={() => isScreenFocused && onClose()}
    >
      <View style={styles.page}>
        <FocusParent debugName="EpisodesModal.seasons" enterStrategy="byPriority" style={styles.column}>
          <BigScreenHeader
            title={t('newMediaDetails.seasons')}
            showBackButton
            onBackButtonPress={onClose}
            style={styles.header}
          />
          <View style={styles.info}>
            <DetailsInfo media={focused ?? items[episodes.startIndex] ?? series} isShort />
          </View>
          <SeasonButtons
            seasons={seasons}
            currentId={currentId}
            onPress={(id) => {
              setList({ key: list.key + 1, ...splitAt(seasons, id) });
              setOpened(undefined);
              setFocused(undefined);
            }}
          />
        </FocusParent>
        <FocusParent debugName="EpisodesModal.episodes" focusPriority={1}>
          <div ref={view} style={{ ...theme, marginTop: TOP, width: width - seasonsWidth }}>
            {isEmpty ? (
              <ListNotice testID="episodes_notice" icon={IconType.Films} title={t('home.empty')} />
            ) : (
              <List
                {...episodesList}
                key={list.key}
                width={width - seasonsWidth}
                height={height - TOP}
                spacing={margins.xxLarge}
                focusOnAppear
                selectedIndex={openedIndex < 0 ? episodes.startIndex : openedIndex}
                getHeading={getHeading}
                onFocusMove={(index) => {
                  if (index !== undefined && index < EARLIER_AHEAD) void episodes.needEarlier();
                }}
                renderFocused={renderFocused}
                onFocusRest={(episode) => episode && setFocused(episode)}
                onPress={press}
              />
            )}
          </div>
        </FocusParent>
      </View>
    </FullScreenModal>
  );
}

interface SeasonButtonsProps {
  readonly seasons: readonly SeriesObject[];
  readonly currentId?: string;
  readonly onPress: (id: string) => void;
}

/** Keeps that of the focused episode in sight. */
function SeasonButtons({ seasons, currentId, onPress }: SeasonButtonsProps) {
  const { t } = useTranslation();
  const current = useRef<InteractiveHandle>(null);
  useEffect(() => {
    const button = current.current?.nativeElement;
    if (currentId && button) reveal(button);
  }, [currentId]);
  return (
    <ZorvanScrollView style={styles.seasons}>
      {seasons.map((season) => {
        const { id, seasonNumber } = season;
        const isCurrent = id === currentId;
        return (
          <ZorvanButton
            key={id}
            ref={isCurrent ? current : undefined}
            testID={`season_${seasonNumber}`}
            text={nameSeason(season, t)}
            theme={ZorvanButtonTheme.Quaternary}
            size={ButtonSize.M}
            isSelected={isCurrent}
            style={styles.season}
            focusPriority={isCurrent ? 1 : 0}
            onPress={() => onPress(id)}
          />
        );
      })}
    </ZorvanScrollView>
  );
}
