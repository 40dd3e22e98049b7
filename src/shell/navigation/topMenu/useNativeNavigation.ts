import { AppRoutes } from '../../../core/AppRoutes';
import { useFilteredScreens } from '../../../ui/foundation/navigation/useFilteredRoutes';
import type { NavigationScreen } from '../../../ui/frame/menu/NavigationScreen';
import { getStackRoutesForRootRoute } from '../../../ui/frame/menu/stackRoutes';
import { NativeActionEvent, NativeActions } from '../../../ui/kit/input/nativeActions';
import { useNativeActionHandler } from '../../../ui/kit/input/useNativeActionHandler';
import { navigationRouteMap } from '../navigationRouteMap';
import { findInitialRoute } from '../TabNavigator';

/** Opens the tab that a key or the operating system asks for. One that isn't a tab is opened at the tab that has it. */
export function useNativeNavigation(screens: readonly NavigationScreen[], openTab: (name: string) => void): void {
  const reachable = useFilteredScreens(screens);
  useNativeActionHandler({
    actionType: NativeActionEvent,
    handler({ action }) {
      const name = findTab(action, reachable);
      if (name) openTab(name);
    },
  });
}

function findTab(action: NativeActions, screens: readonly NavigationScreen[]): string | undefined {
  if (action === NativeActions.OpenInitialScreen) return findInitialRoute(screens);
  const route = navigationRouteMap.get(String(action));
  if (route === AppRoutes.Home && !screens.some(({ screenType }) => screenType === route))
    return findInitialRoute(screens);
  const hasRoute = ({ appRoute, screenType = appRoute }: NavigationScreen) =>
    getStackRoutesForRootRoute(screenType, screens).includes(route ?? '');
  return route && screens.find(hasRoute)?.appRoute;
}
