/*
 * Builds the main menu in steps whose order is also the order of the entries: filter, append what
 * is lacking, then adapt to whether someone has signed in. The filter yields a new array, so the
 * pushes leave the menu that was passed in as it was.
 */
import { mw } from '../core/mw';
import { isBigScreen, isMobile, isWebOS } from '../platform/flags';
import { hideAdultItems } from './hideAdultItems';
import { Menu } from './Menu';
import { CustomMenuItemRoute, DefaultMenuItemScreen, DefaultMenuItemSlug as Slug } from './menuItemIds';
import { MenuType } from './menuTypes';
import { predefinedMenus } from './predefinedMenus';

/** The menu with the items that this device needs, and without those that it or the profile can't open. */
export function adjustMainMenu(menu: Menu, unauthenticated = false): Menu {
  const { isLauncher, notificationsTriggerStyling } = mw.configuration;
  // A launcher shows notifications whatever the styling switch says; other devices need both a big
  // screen and the switch.
  const showsNotifications = isLauncher || (isBigScreen && notificationsTriggerStyling);
  const items = hideAdultItems(menu).items.filter(({ slug, screen }) => {
    if (!isLauncher && (slug === Slug.LauncherAppsGames || screen === CustomMenuItemRoute.SearchAssistant))
      return false;
    if (slug === Slug.BigScreenNotifications) return showsNotifications;
    return !(isBigScreen && slug === Slug.Reels);
  });
  // Reads `items` at the time of the call, so entries pushed earlier count too.
  const lacks = (slug: Slug) => !items.some((item) => item.slug === slug);

  if (isMobile) items.push(predefinedMenus.activateNewEmail(), predefinedMenus.passwordReset());
  if (isLauncher && lacks(Slug.LauncherAppsGames)) items.push(predefinedMenus.appsAndGames());
  if (isBigScreen && showsNotifications && lacks(Slug.BigScreenNotifications))
    items.push(predefinedMenus.notifications());
  // One without a title isn't shown, and a menu without any entry would open nothing at all.
  if (!items.some(({ slug, title }) => title && slug.includes(Slug.Settings))) items.push(predefinedMenus.settings());
  if (isBigScreen && !unauthenticated) items.push(predefinedMenus.profile());

  // Login and registration join after the mapping, so they stay enabled while the entries before
  // them may be disabled.
  const adjusted = unauthenticated
    ? [...items.map(disableUntilSignIn), predefinedMenus.login(), predefinedMenus.registration()]
    : items;
  const hasQuit = items.some(({ screen }) => screen === DefaultMenuItemScreen.Quit);
  if (isWebOS && !hasQuit) adjusted.push(predefinedMenus.quit());
  return new Menu({ ...menu, items: adjusted });
}

function disableUntilSignIn(item: Menu): Menu {
  // Only entries of the default type are held back. One with the screen `vod` is disabled, one
  // that opens the settings is not.
  const isDisabled = item.type === MenuType.Default && item.screen !== DefaultMenuItemScreen.Settings;
  return new Menu({ ...item, isDisabled });
}
