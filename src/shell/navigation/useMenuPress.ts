import { TabActions } from '@react-navigation/core';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import type { NavigationScreen } from '../../ui/frame/menu/NavigationScreen';
import type { AppNavigationProps } from './AppNavigationProps';
import { navigationRef } from './navigationRef';

/** Some items of the menu are dealt with by the root, and one for adults opens only when it may. */
export function useMenuPress(
  screens: readonly NavigationScreen[],
  onNavigationPress: AppNavigationProps['onNavigationPress'],
): AppNavigationProps['onNavigationPress'] {
  return useFunction((route) => {
    if (onNavigationPress(route)) return true;
    const tabs = navigationRef.getRootState();
    const isOpen = tabs?.routes[tabs.index]?.name === route;
    if (isOpen || !screens.some(({ appRoute, isAdult }) => isAdult && appRoute === route)) return false;
    loadCode(import('../../screens/pages/rows/openCategory')).then(
      ({ openForAdults }) =>
        openForAdults(() => navigationRef.dispatch({ ...TabActions.jumpTo(route), target: tabs?.key })),
      (error) => Log.error('useMenuPress', error),
    );
    return true;
  });
}
