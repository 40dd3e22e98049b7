import type { RefObject } from 'react';
import { useMemo, useRef } from 'react';
import { mw } from '../../../core/mw';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isDesktopBrowser, isMobile } from '../../../platform/flags';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import type { Row } from '../../../ui/kit/rows/Row';
import type { WallHandle } from '../../../ui/kit/rows/Wall';
import { BannerTile, bannerTileSize, bannerTileStep } from './BannerTile';
import { PromotionalBannerAction } from './bannerActions';
import type { useRotation } from './useRotation';

/** An item whose tile has had the focus for so long is shown. */
const REST_MS = 1000;

interface BannerTilesOptions {
  readonly items: readonly MediaObject[];
  readonly rotation: ReturnType<typeof useRotation>;
  /** Where there may be keys too. */
  readonly tileRow?: RefObject<WallHandle | null>;
  onAction(action: PromotionalBannerAction, media: MediaObject): void;
}

/** The tiles of a hero banner: the viewer chooses by them what it shows, and plays it by a press. */
export function useBannerTiles({ items, rotation, tileRow, onAction }: BannerTilesOptions) {
  const { index: selectedIndex, choose, hold } = rotation;
  const focusedIndex = useRef<number>(undefined);
  const { setTimer, clearTimer } = useTimer();

  const onPress = useFunction((media: MediaObject) => {
    const index = items.indexOf(media);
    // A pointer may not have rested on the tile first.
    const isPointed = isMobile || isDesktopBrowser || tileRow?.current?.isPointing;
    if (isPointed && index !== selectedIndex) choose(index);
    else if (isTitle(media)) onAction(PromotionalBannerAction.StartTitlePlayback, media);
    else if (isEvent(media) && mw.catalog.isChannelEntitled(media.channelId)) {
      onAction(PromotionalBannerAction.StartEventPlayback, media);
    }
  });
  const onFocusMove = useFunction((_rowId?: string, index?: number) => {
    clearTimer();
    if (isDesktopBrowser) return;
    const formerIndex = focusedIndex.current;
    focusedIndex.current = index;
    if (index !== undefined) {
      hold();
      setTimer(() => choose(index), REST_MS);
    } else if (formerIndex !== undefined) {
      // The buttons above are about the tile that the viewer comes from.
      choose(formerIndex);
    }
  });

  const row = useMemo(
    (): Row<MediaObject> => ({
      id: 'hero',
      items,
      height: bannerTileSize.height,
      headerHeight: 0,
      itemWidth: bannerTileStep,
      frameSize: bannerTileSize,
      renderItem: (media, index) => <BannerTile key={index} index={index} media={media} />,
      selectedIndex,
      isSameItem: (media, other) => media.equals(other),
      onPress,
    }),
    [items, selectedIndex, onPress],
  );
  return { row, onFocusMove };
}
