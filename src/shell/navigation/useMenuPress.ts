import { TabActions } from '@react-navigation/core';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import type { AppNavigationContextValue } from '../../ui/frame/navigation/AppNavigationContext';
import type { AppNavigationProps } from './AppNavigationProps';
import { navigationRef } from './navigationRef';

/** Some items of the menu are dealt with by the root, and one for adults opens only when it may. */
export function useMenuPress(
  screens: readonly NavigationScreen[],
  onNavigationPress: AppNavigationProps['onNavigationPress'],
): AppNavigationContextValue['onNavigationPress'] {
  const findTabForAdults = (route: string) => {
    const tabs = navigationRef.getRootState();
    const isOpen = tabs?.routes[tabs.index]?.name === route;
    if (isOpen || !screens.some(({ appRoute, isAdult }) => isAdult && appRoute === route)) return undefined;
    return () => navigationRef.dispatch({ ...TabActions.jumpTo(route), target: tabs?.key });
  };
  /** Two items that do the same have names of their own. */
  const findAction = (route: string) => screens.find(({ appRoute }) => appRoute === route)?.screenType ?? route;
  return useFunction((route, open = findTabForAdults(route)) => {
    if (onNavigationPress(findAction(route))) return true;
    if (!open) return false;
    loadCode(import('../../screens/pages/rows/openCategory')).then(
      ({ openForAdults }) => openForAdults(open),
      (error) => Log.error('useMenuPress', error),
    );
    return true;
  });
}
