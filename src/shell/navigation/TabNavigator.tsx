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

/** Back leads from every tab to the first one. So does the way home where the menu has no home screen. */
function createRouter(options: TabRouterOptions): ReturnType<typeof TabRouter> {
  const { initialRouteName: first } = options;
  const router = TabRouter({ ...options, backBehavior: 'initialRoute' });
  return {
    ...router,
    getStateForAction(state, action, config) {
      const isWayHome = action.type === 'NAVIGATE' && action.payload.name === AppRoutes.Home;
      if (!first || !isWayHome || state.routeNames.includes(AppRoutes.Home))
        return router.getStateForAction(state, action, config);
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
