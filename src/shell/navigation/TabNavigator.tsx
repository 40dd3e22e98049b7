import type {
  DefaultNavigatorOptions,
  ParamListBase,
  TabNavigationState,
  TabRouterOptions,
} from '@react-navigation/core';
import { CommonActions, createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { getPlatformFeatures } from '../../platform/platformFeatures';
import { NativeNotificationEvent } from '../../services/system/systemEvents';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { extractRouteName } from '../../ui/foundation/navigation/useFilteredRoutes';
import { isMenuAction } from '../../ui/frame/menu/menuScreens';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { BackLayer } from '../../ui/kit/input/BackLayer';
import type { TabBarProps, TabEventMap, TabOptions } from '../../ui/kit/menus/tabBarProps';
import { Scene } from './Scene';
import { Entrance } from './useEntrance';

type Props = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  TabNavigationState<ParamListBase>,
  TabOptions,
  TabEventMap,
  unknown
> & {
  /** Draws the screens with the menu that switches between them. */
  readonly renderFrame: (screens: ReactNode, bar: TabBarProps) => ReactNode;
};

/**
 * Back leads from a tab to the first one, or to the tab whose screen has opened it. Where the menu has no home screen, the
 * way there leads to the first tab too.
 */
function createRouter(options: TabRouterOptions): ReturnType<typeof TabRouter> {
  const { initialRouteName: first } = options;
  const router = TabRouter({ ...options, backBehavior: 'initialRoute' });
  const { getStateForAction } = TabRouter({ ...options, backBehavior: 'history' });
  return {
    ...router,
    getStateForAction(state, action, config) {
      // The menu jumps to a tab.
      if (action.type !== 'NAVIGATE' || action.payload.name === first)
        return router.getStateForAction(state, action, config);
      const isWayHome = action.payload.name === AppRoutes.Home && !state.routeNames.includes(AppRoutes.Home);
      if (!isWayHome || !first) return getStateForAction(state, action, config);
      const params = { screen: extractRouteName(first), pop: true };
      return router.getStateForAction(state, CommonActions.navigate(first, params), config);
    },
  };
}

/** Shows one tab. Those that have been shown before stay mounted, so that the return to one is instant. */
function TabNavigatorView({ renderFrame, ...props }: Props) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder(createRouter, props);
  const visited = useLazyValue(() => new Set<string>());
  const { forceUpdate } = useForceUpdate();
  const current = state.routes[state.index];
  if (current) visited.add(current.key);
  useServiceListener(
    NativeNotificationEvent.LowMemoryStateDetected,
    () => {
      Log.warn('TabNavigator', 'Low memory: of the tabs only the open one stays');
      visited.clear();
      forceUpdate();
    },
    () => mw.system,
  );
  const goBack = () => {
    if (!navigation.canGoBack()) return false;
    navigation.goBack();
    return true;
  };
  // So that the first channel comes sooner, in a build that can spare the memory.
  const isTvPreloaded = getPlatformFeatures().PreloadTVScreen && mw.isInitialized;
  const screens = state.routes.map(
    ({ key, name }) =>
      (visited.has(key) || (isTvPreloaded && name === AppRoutes.Zapper)) && (
        <Scene
          key={key}
          debugName={name}
          isFocused={key === current?.key}
          isCovered={key !== current?.key && state.history.some((visit) => visit.key === key)}
          layer={BackLayer.Tabs}
          entrance={visited.size > 1 ? Entrance.Fade : Entrance.None}
          onBack={goBack}
        >
          {descriptors[key]?.render()}
        </Scene>
      ),
  );
  return <NavigationContent>{renderFrame(screens, { state, descriptors, navigation })}</NavigationContent>;
}

export const Tabs = createNavigatorFactory(TabNavigatorView)();

/** What opens first: the item that the operator marked, or else the first that is shown and has a screen. */
export function findInitialRoute(
  screens: readonly Pick<NavigationScreen, 'appRoute' | 'screenType' | 'primary' | 'position'>[],
): string {
  const initial =
    screens.find(({ primary }) => primary) ??
    screens.find(({ position, screenType = '' }) => position !== 'hidden' && !isMenuAction(screenType));
  return (initial ?? screens[0])?.appRoute ?? AppRoutes.Empty;
}
