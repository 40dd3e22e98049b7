import { AppRoutes } from '../../../core/AppRoutes';
import { isBigScreen, isMobile } from '../../../platform/flags';
import { listScreens } from '../screenTable';
import { isSettingsPart } from '../settings/settingsRoutes';
import type { NavigationScreen } from './NavigationScreen';

const DETAILS = [
  AppRoutes.ChannelDetail,
  AppRoutes.MediaDetail,
  AppRoutes.MediaPlayer,
  AppRoutes.MediaGrid,
  AppRoutes.SportEventGrid,
  ...(isMobile ? [AppRoutes.Reel] : []),
];

/** On big screens the settings show their parts within themselves. */
const listSettings = () =>
  isMobile ? [...listScreens().filter(isSettingsPart), AppRoutes.CreateProfileWizard] : DETAILS;

const CONTENT = [AppRoutes.ContinueWatching, AppRoutes.VodCategory, AppRoutes.WatchList];

const WIZARD = isBigScreen ? [AppRoutes.CreateProfileWizard] : [];

const SIGN_IN = [
  AppRoutes.Registration,
  AppRoutes.AppStoreBannerScreen,
  AppRoutes.PasswordResetTriggerScreen,
  ...WIZARD,
];

/** What can be opened above the first screen of a tab. It depends on the other tabs, which keep their own screens. */
function getStackTail(rootRoute: string, screenTypes: readonly (string | undefined)[]): readonly AppRoutes[] {
  const unlessTab = (route: AppRoutes, ...others: AppRoutes[]) =>
    screenTypes.includes(route) ? [] : [route, ...others];
  const login = [...WIZARD, ...unlessTab(AppRoutes.Credentials)];
  switch (rootRoute) {
    case AppRoutes.Credentials:
      return [AppRoutes.Welcome, ...SIGN_IN];
    case AppRoutes.Welcome:
      return [AppRoutes.Credentials, ...SIGN_IN];
    case AppRoutes.Settings:
      return [...listSettings(), ...login];
    case AppRoutes.Home:
      return [...CONTENT, ...unlessTab(AppRoutes.Settings, ...listSettings()), ...DETAILS, ...login];
    case AppRoutes.Zapper:
      return [...unlessTab(AppRoutes.Epg), ...DETAILS, ...login];
    case AppRoutes.Epg:
      return [AppRoutes.SearchResultFull, ...DETAILS, ...login];
    case AppRoutes.Search:
      return [AppRoutes.SearchResultFull, AppRoutes.RecordingsFolder, ...DETAILS, ...login];
    case AppRoutes.Pvr:
      return [AppRoutes.RecordingsFolder, ...DETAILS, ...login];
    case AppRoutes.RecordingsFolder:
    case AppRoutes.SearchResultFull:
    case AppRoutes.WatchList:
    case AppRoutes.ContinueWatching:
      return [...DETAILS, ...login];
    case AppRoutes.Vod:
      return [...CONTENT, ...DETAILS, ...login];
    case AppRoutes.Reel:
      return [];
    default:
      return login;
  }
}

/** The first screen of a tab and all that can be opened above it, each once. */
export function getStackRoutesForRootRoute(
  rootRoute: string,
  screens: readonly Pick<NavigationScreen, 'screenType'>[],
): readonly string[] {
  const screenTypes = screens.map(({ screenType }) => screenType);
  return [...new Set([rootRoute, ...getStackTail(rootRoute, screenTypes)])];
}

/**
 * What every stack can hold, since operators compose menus of which the table above knows nothing. Home is the way out of
 * all others, and lies above none.
 */
export function getRoutesWithoutTab(screens: readonly Pick<NavigationScreen, 'screenType'>[]): readonly string[] {
  const isPart = (route: string) => isBigScreen && isSettingsPart(route);
  const hasTab = (route: string) => screens.some(({ screenType }) => screenType === route);
  return listScreens().filter((route) => route !== AppRoutes.Home && !isPart(route) && !hasTab(route));
}
