import type { ReactElement, RefObject } from 'react';
import { cloneElement, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { SeriesEpisode } from '../../../model/media/mediaParts';
import { isBigScreen } from '../../../platform/flags';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import type { TileOptions } from '../../browse/tiles/Tile';
import type { MediaRow } from '../../browse/tiles/useMediaRows';
import { useMediaRows } from '../../browse/tiles/useMediaRows';
import type { OfferHandlers } from '../overlay/overlayParts';
import { playingMark } from './playingMark';
import { SeriesSeasons } from './SeriesSeasons';

export interface SeriesDetailsProps {
  /** What plays. */
  readonly media: SeriesEpisode;
  readonly handlers: OfferHandlers;
  /** Keeps the series from one opening to the next. */
  readonly memory: RefObject<SeriesSeasons | undefined>;
  readonly onClose: () => void;
}

/** A row for each season, of which the one with `media` begins there. `onPress` must be stable. */
export function useSeasonRows(
  { media, memory }: Pick<SeriesDetailsProps, 'media' | 'memory'>,
  onPress: (episode: MediaObject) => void,
) {
  const [seasons] = useState(() => {
    // A finger has no focus to show the synopsis of.
    memory.current ??= new SeriesSeasons(isBigScreen ? SwimlaneItemType.Default : SwimlaneItemType.Tall);
    return memory.current;
  });
  useLayoutEffect(() => seasons.open(media), [seasons, media]);
  const swimlanes = useSyncExternalStore(seasons.subscribe, seasons.getSeasons);
  const plainRows = useMediaRows(swimlanes, onPress);
  const rows = useMemo(
    () =>
      plainRows.map((row) => {
        const selectedIndex = row.items.findIndex((episode) => media.equals(episode));
        if (selectedIndex < 0 && isBigScreen) return row;
        const renderItem: MediaRow['renderItem'] = (episode, index) => {
          const tile = row.renderItem(episode, index) as ReactElement<TileOptions>;
          return cloneElement(tile, {
            ...(media.equals(episode) && { overlay: playingMark }),
            ...(episode.isBlocked() && { synopsis: '' }),
          });
        };
        return { ...row, selectedIndex: selectedIndex < 0 ? undefined : selectedIndex, renderItem };
      }),
    [plainRows, media],
  );
  return { rows, seasons };
}
