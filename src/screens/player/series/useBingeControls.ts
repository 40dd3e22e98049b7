import { useCallback, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { ports } from '../../../ui/frame/ports';
import { useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';
import { BingeWatch } from './BingeWatch';
import { BingeWatchingState } from './BingeWatchingState';

export interface BingeControls {
  readonly bingeState: BingeWatchingState;
  /** The next episode is being offered. */
  readonly bingeActive: boolean;
  readonly isEpisode: boolean;
  /** Also while the next one is still being looked for. */
  readonly isLastEpisode: boolean;
  readonly nextEpisode?: TitleObject;
  setBingeState(state: BingeWatchingState): void;
  /** As after a purchase. */
  refreshNextEpisode(): Promise<void>;
  /** Starts the next episode after the last advertisement of the present one. */
  onWatch(episode: TitleObject): void;
  /** The viewer declines the offer. */
  onBingeBack(): void;
  /** For the end of the content. Answers false when nothing follows, and the player can close. */
  continueAfterEnd(): boolean;
}

interface Options {
  readonly contentLocation?: string;
  /** Closes the player. */
  leave(): void;
}

/** The offer of the next episode while `media` plays, which may be anything. */
export function useBingeControls(media: MediaObject | undefined, { contentLocation, leave }: Options): BingeControls {
  const navigation = useNavigation();
  const play = useFunction((episode: TitleObject) =>
    ports.play({
      navigation,
      media: episode,
      contentLocation,
      bookmarkHandling: BookmarkHandling.StartFromBookmark,
      postrollAdWaitEnabled: true,
      shouldReplaceMediaPlayer: true,
    }),
  );
  const onLeave = useFunction(leave);
  const binge = useMemo(() => new BingeWatch(media, { play, leave: onLeave }), [media, play, onLeave]);

  const { isScreenFocused } = useIsScreenFocused();
  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    binge.start();
    return () => binge.dispose();
  }, [binge, isScreenFocused]);

  const isPopupVisible = useAnyModalVisible();
  useChangeEffect(() => binge.followPopups(isPopupVisible), [isPopupVisible]);

  const subscribe = useCallback((notify: () => void) => binge.on('change', notify), [binge]);
  const state = useSyncExternalStore(subscribe, () => binge.getState());
  return useMemo(() => {
    const { bingeState, nextEpisode } = state;
    const isEpisode = binge.episode !== undefined;
    return {
      ...state,
      bingeActive: bingeState === BingeWatchingState.EpisodeEnd || bingeState === BingeWatchingState.SkipEpisode,
      isEpisode,
      isLastEpisode: isEpisode && !nextEpisode,
      setBingeState: (next) => binge.setBingeState(next),
      refreshNextEpisode: () => binge.refreshNextEpisode(),
      onWatch: (episode) => binge.watch(episode),
      onBingeBack: () => binge.cancel(),
      continueAfterEnd: () => binge.finish(),
    };
  }, [binge, state]);
}
