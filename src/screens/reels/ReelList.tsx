/*
 * Shows the reels in a column that the browser scrolls, and ties the scroll position to one
 * ReelFeed, which does the playing. Scrolling sets indexInSight at once, and that decides which
 * pages are mounted and when more reels are asked for. The feed moves to another reel only once
 * the scrolling rests. Its state comes back through useSyncExternalStore and goes to the page of
 * the current reel alone, while keys, taps and the share button act on the same feed.
 */
import type { UIEvent } from 'react';
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import type { ReelObject } from '../../model/media/ReelObject';
import type { Size } from '../../model/pictures/Picture';
import { useDebounce } from '../../ui/foundation/hooks/useDebounce';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { getReelUrl } from '../../ui/frame/navigation/shareLinks';
import { useNavigationProfiler } from '../../ui/frame/screen/useNavigationProfiler';
import { IconType } from '../../ui/kit/icon/IconType';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { Direction, KeyState, NativeActionEvent, NativeActions } from '../../ui/kit/input/nativeActions';
import { useArrowsListener } from '../../ui/kit/input/useArrowsListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import { useShare } from '../../ui/kit/modal/useShare';
import { PreviewButton } from '../player/preview/PreviewButton';
import { ReelFeed } from './ReelFeed';
import { ReelHeader } from './ReelHeader';
import { ReelPage } from './ReelPage';
import { useReelPostersPrefetch } from './useReelPostersPrefetch';

/** Of events while the browser scrolls. */
const SCROLL_REST_MS = 100;

/** So many are left to swipe through while further ones are asked for. */
const ASKED_AHEAD = 20;

/**
 * With index 5 in sight, the pages 4 to 7 are mounted: one behind, and two ahead, where the viewer
 * is more likely to go.
 */
const MOUNTED_BEFORE = 1;
const MOUNTED_AFTER = 2;

interface ReelListProps {
  readonly reels: readonly ReelObject[];
  readonly firstIndex: number;
  readonly screen: Size;
  readonly title: string;
  /** The viewer comes near the last of them. */
  readonly onEndNear: () => void;
}

/** The reels one above the other, each as high as the screen. The browser scrolls them under the finger. */
export function ReelList({ reels, firstIndex, screen, title, onEndNear }: ReelListProps) {
  const { t } = useTranslation();
  const { shareLink } = useShare();
  const { isScreenFocused } = useIsScreenFocused();
  // Another one would begin the clip anew, and reels come while it plays.
  const findReel = useFunction((index: number) => reels[index]);
  // A changed firstIndex makes a new feed as well, so it has to stay the same while further reels
  // are appended.
  const feed = useMemo(() => new ReelFeed(findReel, firstIndex), [findReel, firstIndex]);
  const subscribe = useCallback((notify: () => void) => feed.on('change', notify), [feed]);
  // getState hands out the same object until the feed replaces it, as useSyncExternalStore
  // requires. A fresh object at each call would render without end.
  const playback = useSyncExternalStore(subscribe, () => feed.getState());
  const reel = reels[playback.index];
  useNavigationProfiler(AppRoutes.Reel, playback.status.isReady);

  // The feed keeps its index through dispose, so a screen that regains focus starts with the reel
  // it was left on.
  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    feed.start();
    return () => feed.dispose();
  }, [feed, isScreenFocused]);

  const scroller = useRef<HTMLDivElement>(null);
  const [indexInSight, setIndexInSight] = useState(firstIndex);
  // The reel in sight counts too: of 100 reels, 20 are left at index 80. More are asked for there,
  // and again at each further index until the list grows.
  const leftCount = reels.length - indexInSight;
  useEffect(() => {
    if (leftCount <= ASKED_AHEAD) onEndNear();
  }, [leftCount, onEndNear]);
  const afterScroll = useDebounce((index: number) => feed.show(index), SCROLL_REST_MS);
  const onScroll = ({ currentTarget }: UIEvent) => {
    // Rounding picks the reel that fills more of the screen: at a height of 800, a scrollTop of
    // 1100 gives index 1 and 1300 gives 2.
    const index = Math.round(currentTarget.scrollTop / screen.height);
    setIndexInSight(index);
    void afterScroll(index);
  };
  // A turned screen changes the height of every reel, and the old offset would then point at
  // another one. Reel 3 lies at 2532 when the height is 844, but at 1170 when it is 390.
  useLayoutEffect(() => {
    scroller.current?.scrollTo({ top: feed.getState().index * screen.height });
  }, [feed, screen.height]);
  useReelPostersPrefetch(reels, playback.index, screen);

  const onKey = ({ action, keyState = KeyState.KeyDown, isRepeat }: NativeActionEvent) => {
    // A held key repeats, and each repeat of PlayPause would toggle the playback again.
    if (keyState !== KeyState.KeyDown || isRepeat) return;
    if (action === NativeActions.PlayPause) void feed.press();
    if (action === NativeActions.Play || action === NativeActions.Pause) feed.setPaused(action === NativeActions.Pause);
  };
  useEventListener(NativeActionEvent, onKey, nativeActionEmitter, isScreenFocused);

  // Fingers swipe, and keys can't.
  const hasPopup = useAnyModalVisible();
  // This only scrolls. onScroll then finds the new index and the feed follows, so arrows take the
  // same path as fingers.
  const turn = (direction: Direction) => {
    const sign = direction === Direction.Down ? 1 : -1;
    scroller.current?.scrollBy({ top: sign * screen.height });
    return true;
  };
  useArrowsListener(turn, [Direction.Up, Direction.Down], { active: !hasPopup });

  const share = async ({ name, id }: ReelObject) => {
    // Does nothing while the reel isn't ready, as there is no playback to switch yet.
    feed.setPaused(true);
    await shareLink({ message: t('reels.shareMessage', { reelTitle: name }), url: getReelUrl({ id }) });
    feed.setPaused(false);
  };

  // Each reel keeps its div of full height even while its page is unmounted. Index times height
  // therefore stays its offset, on which onScroll and the scrollTo above both rely.
  return (
    <>
      <div ref={scroller} className="reels" data-testid="reels" onScroll={onScroll}>
        {reels.map((one, index) => (
          <div key={one.id} className="reel" style={{ height: screen.height }}>
            {index >= indexInSight - MOUNTED_BEFORE && index <= indexInSight + MOUNTED_AFTER && (
              <ReelPage
                reel={one}
                screen={screen}
                title={title}
                playback={one === reel ? playback : undefined}
                onPress={() => void feed.press()}
              />
            )}
          </div>
        ))}
      </div>
      <ReelHeader>
        {reel && mw.configuration.shareMediaEnabled && (
          <PreviewButton icon={IconType.Share} label={t('common.share')} onPress={() => void share(reel)} />
        )}
      </ReelHeader>
    </>
  );
}
