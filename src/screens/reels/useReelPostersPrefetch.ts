/*
 * Has the posters around the current reel loaded ahead, and remembers the URLs it asked for so
 * that moving by one reel requests only the new ones.
 */
import { useEffect, useRef } from 'react';
import { Log } from '../../core/log';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Size } from '../../model/pictures/Picture';
import { platformServices } from '../../platform/platformServices';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { getReelPosterUrl } from './reelPoster';

const BEFORE = 5;
const AFTER = 10;

/** A quick swipe meets pictures, not grey boxes. */
export function useReelPostersPrefetch(reels: readonly MediaObject[], index: number, screen: Size): void {
  const { isScreenFocused } = useIsScreenFocused();
  const asked = useRef(new Set<string>());
  useEffect(() => {
    const urls = asked.current;
    // The cache may have lost them by the time that the viewer comes back.
    if (!isScreenFocused) return urls.clear();
    const next = reels.slice(index, index + AFTER + 1);
    // The current reel and those after it go first. At index 3 the start of the others would be
    // -2, which slice counts from the end, hence the limit at 0.
    for (const reel of [...next, ...reels.slice(Math.max(0, index - BEFORE), index)]) {
      const url = getReelPosterUrl(reel, screen);
      if (!url || urls.has(url)) continue;
      urls.add(url);
      platformServices.display.prefetchImage(url).catch((error: unknown) => {
        Log.warn('useReelPostersPrefetch', 'Error while prefetching image', error);
        // Forgotten again, so that a later run of the effect can retry it.
        urls.delete(url);
      });
    }
  }, [reels, index, screen, isScreenFocused]);
}
