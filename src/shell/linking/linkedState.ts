import type { NavigationState, PartialState } from '@react-navigation/core';
import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import { isSettingsPart } from '../../ui/frame/settings/settingsRoutes';
import { findInitialRoute } from '../navigation/TabNavigator';
import type { LinkedRoute } from './linkedRoutes';
import { signInLinks } from './linkedRoutes';

export type TabScreens = readonly NavigationScreen[];

/** What a link opens in every stack, also where this build lacks the screen, and says so, or its tab is disabled. */
export function getLinkedRoutes(tabs: TabScreens): readonly AppRoutes[] {
  return [AppRoutes.Reel, ...signInLinks].filter((route) => !findTab(tabs, route));
}

function findTab(tabs: TabScreens, route: string): NavigationScreen | undefined {
  return tabs.find(({ screenType, disabled }) => screenType === route && !disabled);
}

/** A part of the settings stands above their own screen, or on big screens within it. */
function listLinkedScreens({ route, params }: LinkedRoute) {
  if (!isSettingsPart(route)) return [{ name: route, params }];
  const name = AppRoutes.Settings;
  return isBigScreen
    ? [{ name, params: { subRoute: route, subRouteParams: params } }]
    : [{ name }, { name: route, params }];
}

/**
 * Shows the screen in its own tab, or else above the home screen, or the first one of all, so that Back leads on into the
 * application. All other tabs stay as they are. Answers nothing for a film or a reel while the menu lacks a home screen.
 */
export function createLinkedState(
  target: LinkedRoute,
  tabs: TabScreens,
  current?: NavigationState,
): PartialState<NavigationState> | undefined {
  const { route, params } = target;
  const linked = listLinkedScreens(target);
  const isContent = route === AppRoutes.MediaDetail || route === AppRoutes.Reel;
  const ownTab = isContent ? undefined : linked[0] && findTab(tabs, linked[0].name);
  const initialRoute = findInitialRoute(tabs);
  // A payment that nobody takes up is charged, and buys nothing.
  const isAnywhere = !isContent || 'redirectResult' in params;
  const firstTab = isAnywhere ? tabs.find(({ appRoute }) => appRoute === initialRoute) : undefined;
  const tab = ownTab ?? findTab(tabs, AppRoutes.Home) ?? firstTab;
  if (!tab?.screenType) return undefined;

  const { appRoute: name, screenType } = tab;
  // The routers take a finished state within an unfinished one, which their types don't know.
  const tabRoutes = (current?.routes ?? []) as PartialState<NavigationState>['routes'];
  const open = tabRoutes.find((other) => other.name === name);
  // The one that is there stays mounted, and keeps its place.
  const first = open?.state?.routes[0] ?? { name: screenType };
  const tabRoute = { key: open?.key, name, state: { routes: ownTab ? linked : [first, ...linked] } };
  return { routes: [tabRoute, ...tabRoutes.filter((other) => other !== open)] };
}
