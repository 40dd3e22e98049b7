import { adapterContext } from '../backoffice/core/AdapterContext';
import { t } from '../i18n/i18n';
import { isBigScreen } from '../platform/flags';
import { Menu } from './Menu';
import { DefaultMenuItemScreen as Screen, DefaultMenuItemSlug as Slug } from './menuItemIds';
import { MenuAlignment, MenuType } from './menuTypes';

/** Each call builds a new item, in the language and for the profile of that moment. */
export const predefinedMenus = {
  appsAndGames: () => nativeItem(t('cms.native-apps-games'), Slug.LauncherAppsGames, Screen.LauncherAppsGames),
  notifications: () =>
    nativeItem(t('cms.native-notifications'), Slug.BigScreenNotifications, Screen.LauncherNotifications),
  settings: () => settingsItem(MenuAlignment.Top),
  checkSubscription: () =>
    new Menu({
      title: t('subscription.checkSubscriptionScreen.menuLabel'),
      slug: 'check-subscription',
      screen: 'checkSubscription',
      position: isBigScreen ? MenuAlignment.IconArea : MenuAlignment.Bottom,
    }),
  login: () =>
    new Menu({
      title: t('cms.login'),
      slug: Slug.Login,
      screen: Screen.Credentials,
      type: MenuType.Login,
      position: isBigScreen ? MenuAlignment.Top : MenuAlignment.Center,
      primary: true,
    }),
  profile: () =>
    new Menu({
      // An item without a title isn't shown.
      title: adapterContext.viewer.profileName || t('common.switchProfile'),
      slug: Slug.Profile,
      screen: isBigScreen ? Screen.ProfileSelection : Screen.Settings,
      type: MenuType.Profile,
      position: MenuAlignment.Top,
    }),
  quit: () => nativeItem(t('cms.quit'), Slug.Quit, Screen.Quit),
  activateNewEmail: () => nativeItem('ActiveNewEmail', 'email-change', 'emailChange', MenuAlignment.Hidden),
  passwordReset: () => nativeItem('PasswordReset', 'password-reset', 'passwordReset', MenuAlignment.Hidden),
  registration: () => nativeItem('Registration', Slug.Registration, Screen.Registration, MenuAlignment.Hidden),
};

export function createCheckSubscriptionMenu(): Menu {
  return new Menu({ ...Menu.empty, items: [predefinedMenus.checkSubscription(), settingsItem(MenuAlignment.Bottom)] });
}

function settingsItem(smallScreenPosition: MenuAlignment): Menu {
  const position = isBigScreen ? MenuAlignment.IconArea : smallScreenPosition;
  return nativeItem(t('cms.settings'), Slug.Settings, Screen.Settings, position);
}

function nativeItem(title: string, slug: string, screen: string, position = MenuAlignment.IconArea): Menu {
  return new Menu({ title, slug, screen, position, type: MenuType.Native });
}
