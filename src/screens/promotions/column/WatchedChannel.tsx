import type { RefObject } from 'react';
import { useRef } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { WallHandle } from '../../../ui/kit/rows/Wall';
import type { ItemOfRow } from '../../../ui/kit/rows/WallController';
import { findLiveChannelId } from '../../browse/tiles/useAiring';
import type { BannerItem } from '../../pages/banners/bannerItem';
import { getMediaFromItemData } from '../../pages/banners/bannerItem';
import type { PageRow } from '../../pages/rows/PageRow';

export interface WatchedChannelProps {
  readonly wall: RefObject<WallHandle | null>;
  readonly focused: ItemOfRow<PageRow>;
}

/** Has a viewer who comes back find the focus on the channel watched last, not on the one that was pressed. */
export function WatchedChannel({ wall, focused: { item, row } }: WatchedChannelProps) {
  const { isScreenFocused } = useIsScreenFocused();
  const watchedBefore = useRef<string | null>(null);
  const findChannelId = (candidate: BannerItem) => {
    const media = getMediaFromItemData(candidate);
    return media && findLiveChannelId(media, { isOnNow: row.swimlane.isOnNow });
  };
  const follow = useFunction((watched: string | null) => {
    if (watched === watchedBefore.current || !findChannelId(item)) return;
    const index = row.items.findIndex((candidate) => findChannelId(candidate) === watched);
    if (index >= 0 && row.items[index] !== item) wall.current?.scrollToIndex(index);
  });
  useLazyEffect(() => {
    const noteWatched = async () => {
      const watched = (await mw.customer.getCurrentProfile().getLastPlayedChannelId()) ?? null;
      if (isScreenFocused) follow(watched);
      watchedBefore.current = watched;
    };
    noteWatched().catch((error) => Log.warn('HomeScreen', 'Unable to find the channel watched last', error));
  }, [isScreenFocused]);
  return null;
}
