import { BaseNavigationContainer } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { createContext, useContext, useEffect, useMemo, useState } from 'react';
import { CustomMenuItemRoute } from '../../cms/menuItemIds';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { TabBarLayoutProvider } from '../../ui/foundation/navigation/TabBarLayoutProvider';
import { useFilteredScreens } from '../../ui/foundation/navigation/useFilteredRoutes';
import { useShouldRenderMenu } from '../../ui/foundation/navigation/useShouldRenderMenu';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { useNavigationScreens } from '../../ui/frame/menu/navigationScreens';
import { AppNavigationContextProvider } from '../../ui/frame/navigation/AppNavigationContext';
import { PictureInPictureGuard } from '../../ui/frame/screen/PictureInPictureGuard';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { useFirstPause } from '../../ui/kit/input/useFirstPause';
import { BottomTabBar } from '../../ui/kit/menus/BottomTabBar';
import type { TabBarProps, TabOptions } from '../../ui/kit/menus/tabBarProps';
import { LazyReloadPopup } from '../../ui/kit/modal/lazyPopups';
import { WhitePortal } from '../../ui/kit/modal/portals/namedPortals';
import { topLevelPortalName } from '../../ui/kit/modal/portals/TopLevelPortalType';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { useLinkedState } from '../linking/useLinkedState';
import type { AppNavigationProps } from './AppNavigationProps';
import { CastProvider } from './CastProvider';
import { navigationRef } from './navigationRef';
import { reportDeadEnd } from './reportDeadEnd';
import { StackNavigator } from './StackNavigator';
import { BottomTabBarButton, BottomTabBarLabel } from './TabBarButtons';
import { findInitialRoute, Tabs } from './TabNavigator';
import type { TouchTab } from './touchTabs';
import { arrangeTabs, isShownInMenu } from './touchTabs';
import { useMenuPress } from './useMenuPress';

const AppNavigationPopup = zorvanLazy(async () => (await import('./AppNavigationPopup')).AppNavigationPopup, null);

/** Then the list of all screens opens at once, also when the network is gone by then. The first rows come before it. */
const PAUSE_MS = 4000;

/** Apart from the tabs, which must not be drawn anew when a screen hides the bar. */
const IsTabBarShownContext = createContext(true);

/** The tabs of the operator's menu above its bar. */
export function AppNavigationPiccolo({
  menu,
  onNavigationPress,
  isBeforeSignIn = false,
  registrationCompleted,
  children,
  ...options
}: AppNavigationProps) {
  const { t } = useTranslation();
  const screens = useFilteredScreens(useNavigationScreens(menu, { ...options, withEmptyScreen: true }).screens);
  const phoneMenuTitle = t('phoneMenu.title');
  const tabs = useMemo(() => arrangeTabs(screens, phoneMenuTitle), [screens, phoneMenuTitle]);
  const screensInformation = useMemo(() => screens.filter(isShownInMenu), [screens]);
  const [isAllowed, setIsAllowed] = useState(true);
  const isMenuOfUse = screensInformation.length > 0 && (!isBeforeSignIn || mw.configuration.isLauncher);
  const isTabBarShown = useShouldRenderMenu(registrationCompleted) && isAllowed && isMenuOfUse;

  const [isPhoneMenuOpen, setIsPhoneMenuOpen] = useState(false);
  const closePhoneMenu = () => setIsPhoneMenuOpen(false);
  useFirstPause(tabs.length > screens.length, PAUSE_MS, AppNavigationPopup.preload);
  const pressInMenu = useMenuPress(screens, onNavigationPress);
  const onPress = useFunction((route: string, openForAdults?: () => void) => {
    if (pressInMenu(route, openForAdults)) return true;
    const isPhoneMenu = route === CustomMenuItemRoute.PhoneMenu;
    if (isPhoneMenu) setIsPhoneMenuOpen(true);
    return isPhoneMenu;
  });

  const navigator = useMemo(
    () => (
      <Tabs.Navigator initialRouteName={findInitialRoute(screens)} renderFrame={drawWithTabBar}>
        {tabs.map((tab) => (
          <Tabs.Screen
            key={tab.screen.appRoute}
            name={tab.screen.appRoute}
            initialParams={tab.screen.initialParams}
            options={optionsOf(tab)}
          >
            {() => drawTab(tab, screens)}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    ),
    [screens, tabs],
  );
  return (
    <AppNavigationContextProvider
      menu={menu}
      onNavigationPress={onPress}
      screensInformation={screensInformation}
      setMobileMenuVisibility={setIsAllowed}
    >
      <CastProvider isTabBarShown={isTabBarShown}>
        <IsTabBarShownContext value={isTabBarShown}>
          <TabBarLayoutProvider>
            <BaseNavigationContainer
              ref={navigationRef}
              initialState={useLinkedState(screens)}
              onUnhandledAction={reportDeadEnd}
            >
              {navigator}
            </BaseNavigationContainer>
          </TabBarLayoutProvider>
        </IsTabBarShownContext>
      </CastProvider>
      <WhitePortal name={topLevelPortalName} />
      {isPhoneMenuOpen && (
        <PictureInPictureGuard>
          <ErrorBoundary renderErrorFallback={() => <LazyReloadPopup onClose={closePhoneMenu} />}>
            <AppNavigationPopup onClose={closePhoneMenu} />
          </ErrorBoundary>
        </PictureInPictureGuard>
      )}
      {children}
    </AppNavigationContextProvider>
  );
}

function optionsOf({ screen: { title, icon }, hasButton, testID }: TouchTab): TabOptions {
  if (!hasButton) return { title, tabBarButton: () => null };
  return {
    title,
    tabBarButton: (props) => <BottomTabBarButton {...props} />,
    tabBarLabel: ({ focused }) => <BottomTabBarLabel icon={icon} focused={focused} title={title} />,
    tabBarButtonTestID: testID,
  };
}

function drawTab({ screen: { screenType, initialParams } }: TouchTab, screens: readonly NavigationScreen[]) {
  if (screenType === AppRoutes.Empty) return <EmptyMenuFallbackScreen />;
  return screenType && <StackNavigator rootRoute={screenType} screens={screens} initialParams={initialParams} />;
}

const drawWithTabBar = (screens: ReactNode, bar: TabBarProps) => (
  <>
    {screens}
    <TabBar {...bar} />
  </>
);

function TabBar(props: TabBarProps) {
  const isShown = useContext(IsTabBarShownContext);
  return (
    isShown && (
      <PictureInPictureGuard>
        <ErrorBoundary>
          <BottomTabBar {...props} />
        </ErrorBoundary>
      </PictureInPictureGuard>
    )
  );
}

function EmptyMenuFallbackScreen() {
  useEffect(() => Log.error('EmptyMenuFallbackScreen', 'Empty menu, no screen to render.'), []);
  return null;
}
