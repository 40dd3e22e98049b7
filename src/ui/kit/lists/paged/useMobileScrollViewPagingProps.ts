import { useMemo } from 'react';
import { isMobileBrowser } from '../../../../platform/flags';

/** A swipe comes to rest at a tile's edge; in a browser at the very next one. */
export function useMobileScrollViewPagingProps(visibleTiles: number, tilePitch: number, tileCount: number) {
  const canScroll = tileCount > visibleTiles;
  return useMemo(
    () => (canScroll ? { snapToInterval: tilePitch, disableIntervalMomentum: isMobileBrowser } : {}),
    [canScroll, tilePitch],
  );
}
