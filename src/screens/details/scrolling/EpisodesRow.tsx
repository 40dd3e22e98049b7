import { useMemo, useRef } from 'react';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { Row } from '../../../ui/kit/rows/Row';
import { StandaloneSwimlaneGrosso } from '../../../ui/kit/rows/StandaloneSwimlaneGrosso';
import { withoutHeader } from '../../../ui/kit/rows/withoutHeader';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import { getStripHeight } from '../../browse/tiles/tileDimensions';
import { createMediaRow } from '../../browse/tiles/useMediaRows';
import type { ListedEpisode, SeriesEpisodes } from '../episodes/SeriesEpisodes';
import './scrollingDetails.css';

const itemType = SwimlaneItemType.Default;

export const episodesRowHeight = getStripHeight(itemType);

const playMark = (
  <div className="episode-play">
    <Icon type={IconType.Play} size={dimensions.tile.iconHeight} shadow />
  </div>
);

interface EpisodesRowProps {
  readonly inset: number;
  readonly episodes: SeriesEpisodes;
  /** Of the episode that the page is about. */
  readonly shownIndex?: number;
  /** A press on that one plays it. */
  readonly isPlayable: boolean;
  readonly onPress: (episode: ListedEpisode) => void;
  /** Told once the keys rest on an episode. */
  readonly onFocus: (episode: ListedEpisode) => void;
}

export function EpisodesRow({ episodes, shownIndex, isPlayable, ...props }: EpisodesRowProps) {
  const { items } = episodes;
  // A tile is only drawn anew for another revision, also when its lock has been opened.
  const { forceUpdate, forceUpdateState: lockChanges } = useForceUpdate();
  useServiceListener(CatalogEvent.PCSettingsChanged, forceUpdate, () => mw.catalog);
  const revision = episodes.revision + lockChanges;
  const onPress = useFunction((episode: MediaObject) => props.onPress(episode as ListedEpisode));
  const row = useMemo(() => {
    const swimlane = { id: 'episodes', title: '', itemType, isOnNow: false, items, revision, showEpisodeTitle: true };
    return {
      ...withoutHeader(createMediaRow(swimlane, onPress)),
      height: episodesRowHeight,
      selectedIndex: shownIndex,
      renderFocused: (episode: MediaObject) =>
        isPlayable && shownIndex !== undefined && episode === items[shownIndex] ? playMark : undefined,
    } as Row;
  }, [items, revision, shownIndex, isPlayable, onPress]);

  // A row at rest tells of its item also without the focus.
  const hasFocus = useRef(false);
  return (
    <div className="episodes-row">
      <FocusParent
        debugName="EpisodesRow"
        onFocusEnter={() => {
          hasFocus.current = true;
        }}
        onFocusEscape={() => {
          hasFocus.current = false;
        }}
      >
        <StandaloneSwimlaneGrosso
          row={row}
          inset={props.inset}
          onItemsNeeded={(_, count) => episodes.need(count)}
          onFocusRest={(focused) => {
            if (hasFocus.current && focused) props.onFocus(focused.item as ListedEpisode);
          }}
        />
      </FocusParent>
    </div>
  );
}
