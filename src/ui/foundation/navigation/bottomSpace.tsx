import { useContext, useMemo } from 'react';
import { isBigScreen } from '../../../platform/flags';
import {
  ChromecastContext,
  useIsChromecastFloatingButtonVisible,
  useIsChromecastRemoteControlVisible,
  useIsChromecastStatusBarVisible,
} from '../ChromecastContext';
import { dimensions } from '../dimensions';
import type { StyleProp } from '../elements/style';
import { useSafeAreaInsetsFixed } from '../hooks/useSafeAreaInsetsFixed';

function getMenuPadding(bottomInset: number): number {
  const { actionsHeight, paddingBottomOverSafeArea, paddingTop } = dimensions.tabBar;
  return actionsHeight + paddingBottomOverSafeArea(bottomInset) + paddingTop;
}

const getCastBarHeight = (isVisible?: boolean) => (isVisible ? dimensions.chromecast.statusBar.height : 0);

/** From the window's lower edge to the top of the tab bar. */
export function useMenuSafeAreaPadding(): number {
  const { bottom } = useSafeAreaInsetsFixed();
  return bottom + getMenuPadding(bottom);
}

/** What a list adds below its content, so that its last row can scroll clear of the tab bar and the cast controls. */
export function useExtraBottomHeight(extraHeight = 0): number {
  const { bottom } = useSafeAreaInsetsFixed();
  const isCastShown = [
    useIsChromecastStatusBarVisible(),
    useIsChromecastRemoteControlVisible(),
    useIsChromecastFloatingButtonVisible(),
  ].includes(true);
  const { remoteControlHeight } = useContext(ChromecastContext);
  if (isBigScreen) return 0;
  return extraHeight + getMenuPadding(bottom) + (remoteControlHeight || getCastBarHeight(isCastShown));
}

export function useExtraBottomPadding(style?: StyleProp, extraHeight = 0): StyleProp {
  const paddingBottom = useExtraBottomHeight(extraHeight);
  return useMemo(() => (paddingBottom > 0 ? [style, { paddingBottom }] : [style]), [style, paddingBottom]);
}

export function useTabBarDimensions({ chromecastVisible }: { readonly chromecastVisible?: boolean }) {
  const tabBarContainerHeight = useMenuSafeAreaPadding();
  return {
    tabBarContainerHeight,
    portalContainerBottom: tabBarContainerHeight + getCastBarHeight(chromecastVisible),
  };
}
