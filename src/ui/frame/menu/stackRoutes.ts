import { AppRoutes } from '../../../core/AppRoutes';
import { isBigScreen, isMobile } from '../../../platform/flags';
import { listScreens } from '../screenTable';
import { isSettingsPart } from '../settings/settingsRoutes';
import type { NavigationScreen } from './NavigationScreen';

const SIGN_IN = [AppRoutes.Welcome, AppRoutes.Credentials, AppRoutes.Registration, AppRoutes.AppStoreBannerScreen];
const REEL = isMobile ? [AppRoutes.Reel] : [];
const CONTENT = [AppRoutes.ContinueWatching, AppRoutes.WatchList, ...REEL];

/** What stands above the first screen of a tab although the menu may have it too. */
const BESIDE_TABS: { readonly [Root in string]?: readonly AppRoutes[] } = {
  [AppRoutes.Credentials]: SIGN_IN,
  [AppRoutes.Welcome]: SIGN_IN,
  [AppRoutes.Home]: CONTENT,
  [AppRoutes.Vod]: CONTENT,
  [AppRoutes.Reel]: [],
};

/**
 * The first screen of a tab and all that can be opened above it, each once. Whatever no tab has can stand in every one,
 * since operators compose menus of all kinds. But Home is the way out of the others, and on big screens the settings show
 * their parts within themselves.
 */
export function getStackRoutesForRootRoute(
  rootRoute: string,
  screens: readonly Pick<NavigationScreen, 'screenType'>[],
): readonly string[] {
  const isFree = (route: string) =>
    route !== AppRoutes.Home &&
    !(isBigScreen && isSettingsPart(route)) &&
    !screens.some(({ screenType }) => screenType === route);
  return [...new Set([rootRoute, ...(BESIDE_TABS[rootRoute] ?? REEL), ...listScreens().filter(isFree)])];
}
