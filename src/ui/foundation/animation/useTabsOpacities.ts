import { useRef } from 'react';
import { useChangeEffect } from '../hooks/useChangeEffect';
import { useFunction } from '../hooks/useFunction';
import { useLazyMemo } from '../hooks/useLazyMemo';
import { useSafeAwait } from '../hooks/useSafeAwait';
import { useSynchronizedState } from '../hooks/useSynchronizedState';
import { AnimatedValue } from './AnimatedValue';
import type { AnimationConfig } from './animationConfig';
import { commonOpacityAnimationConfig } from './animationConfig';
import { TabsTransitionType } from './TabsTransitionType';

interface TabsAnimation {
  readonly tabsCount: number;
  readonly transitionType?: TabsTransitionType;
  readonly animationConfig?: AnimationConfig;
  /** The tab whose opacity starts at 1. Without one, all start at 0. */
  readonly shownTabIndex?: number;
}

/** `startAnimation` resolves when its transition is over: with false if a later one has taken its place. */
export function useAnimateTabsOpacities({
  tabsCount,
  transitionType = TabsTransitionType.Parallel,
  animationConfig = commonOpacityAnimationConfig,
  shownTabIndex,
}: TabsAnimation) {
  const created = useRef<AnimatedValue[]>([]).current;
  const tabsOpacities: readonly AnimatedValue[] = useLazyMemo(() => {
    while (created.length < tabsCount) created.push(new AnimatedValue(Number(created.length === shownTabIndex)));
    return created.slice(0, tabsCount);
  }, [tabsCount]);
  const transitionCount = useRef(0);
  const safeAwait = useSafeAwait();

  const startAnimation = useFunction(async (tabIndex: number, visible: boolean = true): Promise<boolean> => {
    const transition = ++transitionCount.current;
    const shown = visible ? created[tabIndex] : undefined;
    const fadeIn = shown?.animateTo(1, animationConfig);
    if (shown && transitionType === TabsTransitionType.Sequence) {
      await safeAwait(fadeIn);
      if (transition !== transitionCount.current) return false;
    }
    const fadesOut = created.filter((tab) => tab !== shown).map((tab) => tab.animateTo(0, animationConfig));
    await safeAwait(Promise.all([fadeIn, ...fadesOut]));
    return transition === transitionCount.current;
  });
  return { tabsOpacities, startAnimation };
}

interface TabsOptions extends Omit<TabsAnimation, 'shownTabIndex'> {
  readonly initialActiveTabIndex?: number;
  /** Without it all tabs fade out. */
  readonly visible?: boolean;
  readonly onTransitionStart?: () => void;
  /** Of transitions that overtake one another, only the last one stops. */
  readonly onTransitionStop?: () => void;
}

/** Cross-fades to the active tab, whose index changes as the fade begins. */
export function useTabsOpacities({ initialActiveTabIndex = 0, visible = true, ...options }: TabsOptions) {
  const [{ state: activeTabIndex, getStateSync: getActiveTabIndex }, setIndex] =
    useSynchronizedState(initialActiveTabIndex);
  const { tabsOpacities, startAnimation } = useAnimateTabsOpacities({
    ...options,
    shownTabIndex: visible ? activeTabIndex : undefined,
  });
  const isInTransition = useRef(false);

  const onArrival = useFunction((isLatest: boolean) => {
    if (!isLatest || !isInTransition.current) return;
    isInTransition.current = false;
    options.onTransitionStop?.();
  });
  const fade = () => void startAnimation(getActiveTabIndex(), visible).then(onArrival);
  useChangeEffect(fade, [visible]);

  const setActiveTabIndex = useFunction((index: number) => {
    if (index === getActiveTabIndex()) return;
    isInTransition.current = true;
    options.onTransitionStart?.();
    setIndex(index);
    fade();
  });
  return { tabsOpacities, activeTabIndex, setActiveTabIndex, getActiveTabIndex };
}
