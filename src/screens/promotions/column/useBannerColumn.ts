import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import type { Component } from '../../../cms/Page';
import { isDesktopBrowser } from '../../../platform/flags';
import { Slides } from '../../../ui/foundation/animation/Slides';
import { motion } from '../../../ui/foundation/dimensions';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { STBMenuState } from '../../../ui/foundation/navigation/STBMenuState';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { useSTBMenu } from '../../../ui/foundation/navigation/useSTBMenu';
import { useIsStackScreen } from '../../../ui/frame/navigation/useIsStackScreen';
import { useMenuState } from '../../../ui/frame/screen/useMenuState';
import { focusManager } from '../../../ui/kit/focus/FocusManager';
import type { FocusParentHandle } from '../../../ui/kit/focus/FocusParent';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import type { Row } from '../../../ui/kit/rows/Row';
import type { WallHandle } from '../../../ui/kit/rows/Wall';
import { isDynamicBanner } from '../../pages/stack/componentPredicates';
import type { PromotionalBannerHandle } from '../bannerProps';
import { PromotionalBannerFocusOrder } from '../bannerProps';
import { usePageBanner } from '../usePageBanner';
import { layOutColumn } from './bannerColumn';
import { ColumnScroll } from './ColumnScroll';
import { PagePlace } from './PagePlace';

export type BannerColumn = ReturnType<typeof useBannerColumn>;

/** A page's banners and its rows are one column, which slides as the viewer goes from the one to the others. */
export function useBannerColumn(components: readonly Component[], rows: readonly Row[]) {
  const { size } = useScreenInfo();
  const hasDynamicBanner = components.some(isDynamicBanner);
  const banner = usePageBanner(components);
  const hasBanner = banner !== undefined && banner.numberOfItems > 0;

  const page = {
    banner: hasBanner ? banner : undefined,
    hasDynamicBanner,
    firstRowHeight: rows[0]?.height ?? 0,
    screenSize: size,
  };
  const getPage = useFunction(() => page);
  const scroll = useLazyValue(() => new ColumnScroll(getPage));
  const place = useSyncExternalStore(scroll.onPlaceChange, scroll.getPlace);
  const { bannerTop, rowsTop } = layOutColumn(page, place);
  // A browser's menu stays: the pointer has no other way to it.
  const isMenuHidden = place === PagePlace.Rows && !hasDynamicBanner && !isDesktopBrowser;
  useMenuState(isMenuHidden ? STBMenuState.Hidden : STBMenuState.Transparent, false);

  const bannerView = useRef<HTMLDivElement>(null);
  const rowsView = useRef<HTMLElement>(null);
  const slides = useLazyValue(() => new Slides());
  useLayoutEffect(() => {
    if (bannerView.current) slides.shift(bannerView.current, 0, bannerTop, true);
    if (rowsView.current) slides.shift(rowsView.current, 0, rowsTop, true);
    focusManager.updateNodeGeometry(motion.regularMs);
  }, [slides, bannerTop, rowsTop]);

  const bannerHandle = useRef<PromotionalBannerHandle>(null);
  const rowsHandle = useRef<FocusParentHandle>(undefined);
  const wall = useRef<WallHandle>(null);
  const enterBanner = (order = PromotionalBannerFocusOrder.Swimlane) => bannerHandle.current?.focus(order) ?? false;
  // The first row has the focus in place of a late banner. The first key makes it stay there.
  const isLent = useRef(false);
  const keepFocus = () => {
    isLent.current = false;
  };
  useEventListener('NativeActionEvent', keepFocus, nativeActionEmitter);
  const lendFocus = useFunction(() => {
    isLent.current = true;
    rowsHandle.current?.focus();
  });
  const returnFocus = useFunction(() => {
    if (isLent.current) isLent.current = !enterBanner();
  });
  const enterRows = useFunction(() => {
    if (rows.length === 0) return;
    keepFocus();
    rowsHandle.current?.focus();
    // The mouse may have focused what it points at, below the banner.
    scroll.reveal(0);
  });
  const showBanner = () => {
    // Tab and the mouse come from any row, and the rows keep the focused one in sight.
    if (wall.current?.wall.rowIndex) wall.current.resetFocus();
    scroll.showBanner();
  };
  const canLeaveRows = useFunction((direction: Direction, isRepeat: boolean) => {
    if (direction !== Direction.Up || isRepeat) return false;
    // Past a banner that is still on its way, to the menu.
    return !hasBanner || !enterBanner();
  });
  const menu = useSTBMenu({ onFocusEscape: () => hasBanner && enterBanner(PromotionalBannerFocusOrder.ActionsMenu) });
  const isStackScreen = useIsStackScreen();
  useBackPressCapture(({ isByKey }) => {
    // One press closes what was opened above another screen.
    if (isStackScreen || !wall.current?.hasFocus) return false;
    // Whoever leaves by the menu comes back to what was in sight.
    wall.current.resetFocus();
    if (hasBanner) enterBanner();
    // The lower rows have pushed the menu away, which would refuse the focus until the next frame.
    return isByKey && isMenuHidden && menu?.focusMenu(true);
  });

  return {
    page,
    banner,
    hasBanner,
    hasDynamicBanner,
    place,
    bannerView,
    bannerHandle,
    enterBanner,
    enterRows,
    showBanner,
    lendFocus,
    returnFocus,
    scroll,
    wall,
    rowsView,
    onRowsReady: (handle: FocusParentHandle) => {
      rowsHandle.current = handle;
    },
    wallProps: {
      ref: wall,
      width: size.width,
      height: size.height - rowsTop,
      focusOnAppear: !hasBanner,
      canLeave: canLeaveRows,
      scroll,
    },
    endSlides: () => slides.endArrived(),
  };
}
