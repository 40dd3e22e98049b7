import { useMemo } from 'react';
import type { Menu } from '../../../cms/Menu';
import { CustomMenuItemRoute } from '../../../cms/menuItemIds';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { AppRoutes } from '../../../core/AppRoutes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { IconType } from '../../kit/icon/IconType';
import { MenuIconType } from './menuIcons';
import { getScreensFromMenu } from './menuScreens';
import type { NavigationScreen } from './NavigationScreen';
import { ownScreens } from './NavigationScreen';

export interface NavigationOptions {
  readonly withDeviceScreen?: boolean;
  readonly withWelcomeScreen?: boolean;
  readonly withEmptyScreen?: boolean;
  /** Offers the application of the store, and the settings, in place of everything else. */
  readonly withAppStoreNavigation?: boolean;
}

export interface NavigationScreens {
  readonly items: readonly Menu[];
  readonly screens: readonly NavigationScreen[];
}

export function getNavigationScreens(menu: Menu, options: NavigationOptions): NavigationScreens {
  const { items, screens } = getScreensFromMenu(menu);
  if (options.withAppStoreNavigation) return { items, screens: createAppStoreNavigationScreens(screens) };
  const tabs = new Map<string, NavigationScreen>();
  for (const screen of screens) {
    // Two tabs can't have one name.
    if (tabs.has(screen.appRoute)) {
      Log.warn('useNavigationScreens', 'Found screen with duplicated app route!', screen.appRoute);
    } else {
      tabs.set(screen.appRoute, screen);
    }
  }
  const isMissing = (route: AppRoutes) => !screens.some(({ screenType }) => screenType === route);
  const { welcome, device, empty, zapper } = ownScreens;
  return {
    items,
    screens: [
      ...(options.withWelcomeScreen && isMissing(AppRoutes.Welcome) ? [welcome] : []),
      ...tabs.values(),
      ...(isMissing(AppRoutes.Zapper) ? [zapper] : []),
      ...(options.withDeviceScreen && isMissing(AppRoutes.Device) ? [device] : []),
      ...(options.withEmptyScreen && isMissing(AppRoutes.Empty) ? [empty] : []),
    ],
  };
}

export function useNavigationScreens(menu: Menu, options: NavigationOptions): NavigationScreens {
  const { withDeviceScreen, withWelcomeScreen, withEmptyScreen, withAppStoreNavigation } = options;
  return useMemo(
    () => getNavigationScreens(menu, { withDeviceScreen, withWelcomeScreen, withEmptyScreen, withAppStoreNavigation }),
    [menu, withDeviceScreen, withWelcomeScreen, withEmptyScreen, withAppStoreNavigation],
  );
}

/** The first of the two opens. A household with several profiles has been here before, and may want the settings. */
export function createAppStoreNavigationScreens(screens: readonly NavigationScreen[]): readonly NavigationScreen[] {
  const { appStoreBanner, appStoreSettings } = ownScreens;
  const settings = screens.find(({ appRoute }) => appRoute === AppRoutes.Settings) ?? appStoreSettings;
  const tabs = [appStoreBanner, { ...settings, primary: false }];
  const { profiles, currentProfile } = mw.customer;
  return profiles.length === 1 || !currentProfile ? tabs : tabs.reverse();
}

/** The tab whose button opens a list of all screens. */
export function createPhoneMenu(title: string): NavigationScreen {
  const iconSet = { active: IconType.MenuThin, inactive: IconType.MenuThin };
  return {
    route: CustomMenuItemRoute.PhoneMenu,
    appRoute: CustomMenuItemRoute.PhoneMenu,
    title,
    icon: { type: MenuIconType.Svg, iconSet },
    type: MenuType.Default,
    position: MenuAlignment.Bottom,
    primary: false,
    disabled: false,
    initialParams: {},
  };
}
