import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { useFilteredScreens } from '../../../ui/foundation/navigation/useFilteredRoutes';
import type { NavigationScreen } from '../../../ui/frame/menu/NavigationScreen';
import { NativeActionEvent, NativeActions } from '../../../ui/kit/input/nativeActions';
import { useNativeActionHandler } from '../../../ui/kit/input/useNativeActionHandler';
import { navigationRouteMap } from '../navigationRouteMap';
import { findInitialRoute } from '../TabNavigator';

/** Opens the tab that a key or the operating system asks for. The television has a guide too. */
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
  const find = (route: AppRoutes) => screens.find(({ screenType }) => screenType === route)?.appRoute;
  if (action === NativeActions.OpenInitialScreen) return findInitialRoute(screens);
  const route = navigationRouteMap.get(String(action));
  if (route === AppRoutes.Home) return find(route) ?? findInitialRoute(screens);
  // Nobody has been let in yet.
  if (!route || !mw.isInitialized) return undefined;
  return find(route) ?? (route === AppRoutes.Epg ? find(AppRoutes.Zapper) : undefined);
}
