import { useMemo } from 'react';
import { Log } from '../../../core/log';
import type { AnimatedValue } from '../../foundation/animation/AnimatedValue';
import type { AnimationConfig } from '../../foundation/animation/animationConfig';
import { TabsTransitionType } from '../../foundation/animation/TabsTransitionType';
import { useAnimateTabsOpacities } from '../../foundation/animation/useTabsOpacities';
import { useChangeEffect } from '../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { useLazyValue } from '../../foundation/hooks/useLazyValue';
import { useSynchronizedState } from '../../foundation/hooks/useSynchronizedState';
import { useUnmounted } from '../../foundation/hooks/useUnmounted';
import type { Mipmap } from './mipmaps';
import { areMipmapsEqual, findLargestMipmap } from './mipmaps';

const TAG = 'useMipmapsTabs';

interface TabContent {
  readonly mipmap?: Mipmap;
  /** The image's `key`. Two mipmaps may share an address, and an image that keeps its address reports no load. */
  readonly loadId?: number;
  /** To be called when the picture has loaded, not when it has failed: an empty layer would replace the shown one. */
  readonly onMipmapLoadEnd: () => void;
}

export interface MipmapTab extends TabContent {
  readonly tabOpacity: AnimatedValue;
}

interface MipmapsSettings {
  /** The smallest first. */
  readonly mipmaps: readonly Mipmap[];
  readonly visible?: boolean;
  readonly animationConfig?: AnimationConfig;
  readonly onMipmapsLoadingStarted?: () => void;
  /** The new list ends in the mipmap that is on its way already (`isPending`), or shown. */
  readonly onMipmapsLoadingSkipped?: (isPending: boolean, mipmap: Mipmap) => void;
}

const EMPTY_TAB: TabContent = { onMipmapLoadEnd() {} };

/** Loads a picture in growing sizes into two layers by turns, each fading in over the one before. */
export function useMipmapsTabs({ mipmaps, visible = true, animationConfig, ...callbacks }: MipmapsSettings) {
  const [{ state: tabs, getStateSync: getTabs }, setTabs] = useSynchronizedState([EMPTY_TAB, EMPTY_TAB]);
  const { tabsOpacities, startAnimation } = useAnimateTabsOpacities({
    tabsCount: 2,
    transitionType: TabsTransitionType.Sequence,
    animationConfig,
  });
  // `step` tells a load or a fade that a newer list has overtaken it. `isOutdated`: the active tab is of an older list.
  const progress = useLazyValue(() => ({ pending: [] as Mipmap[], activeIndex: 0, step: 0, isOutdated: false }));
  const unmounted = useUnmounted();

  const loadNext = useFunction(() => {
    const loadId = ++progress.step;
    const [mipmap] = progress.pending;
    if (!mipmap) {
      Log.debug(TAG, 'There are no more pending mipmaps');
      setTabs(getTabs().map((tab, index) => (index === progress.activeIndex ? tab : EMPTY_TAB)));
      return;
    }
    const target = mipmaps.length > 1 ? 1 - progress.activeIndex : 0;
    Log.debug(TAG, 'Setting next mipmap', mipmap, 'for tab', target);
    const onMipmapLoadEnd = () => show(mipmap, target, loadId);
    setTabs(getTabs().map((tab, index) => (index === target ? { mipmap, loadId, onMipmapLoadEnd } : tab)));
  });

  const show = useFunction((mipmap: Mipmap, tabIndex: number, loadId: number): void => {
    if (unmounted.current || loadId !== progress.step) return;
    Log.debug(TAG, 'Loaded mipmap', mipmap, 'for tab', tabIndex);
    const step = ++progress.step;
    progress.pending.shift();
    progress.activeIndex = tabIndex;
    progress.isOutdated = false;
    void startAnimation(tabIndex, visible).then(() => step === progress.step && loadNext());
  });

  useLazyEffect(() => {
    const largest = findLargestMipmap(mipmaps);
    const isLargest = (mipmap?: Mipmap): mipmap is Mipmap => !!mipmap && !!largest && areMipmapsEqual(mipmap, largest);
    const awaited = findLargestMipmap(progress.pending);
    const shown = getTabs()[progress.activeIndex]?.mipmap;
    if (isLargest(awaited)) {
      callbacks.onMipmapsLoadingSkipped?.(true, awaited);
    } else if (isLargest(shown)) {
      callbacks.onMipmapsLoadingSkipped?.(false, shown);
      // The viewer is back at the shown picture before the next one has come, which must not replace it now.
      if (progress.pending.splice(0).length > 0) loadNext();
      if (progress.isOutdated) void startAnimation(progress.activeIndex, visible);
      progress.isOutdated = false;
    } else {
      callbacks.onMipmapsLoadingStarted?.();
      progress.pending = [...mipmaps];
      progress.isOutdated = true;
      loadNext();
    }
  }, [mipmaps]);

  useChangeEffect(() => void startAnimation(progress.activeIndex, visible && !progress.isOutdated), [visible]);

  const mipmapsTabs: readonly MipmapTab[] = useMemo(
    () => tabsOpacities.map((tabOpacity, index) => ({ ...(tabs[index] ?? EMPTY_TAB), tabOpacity })),
    [tabs, tabsOpacities],
  );
  const hasPendingMipmaps = useFunction(() => progress.pending.length > 0);
  return { mipmapsTabs, hasPendingMipmaps };
}
