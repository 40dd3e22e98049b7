/**
 * Lists the strings that identify menu items, screens and custom routes. The spelling differs
 * between the lists, as with `launcher-apps-games` for a slug and `launcherAppsGames` for a
 * screen, so a value of one can't simply replace a value of another.
 */
export enum DefaultMenuItemSlug {
  LauncherAppsGames = 'launcher-apps-games',
  BigScreenNotifications = 'big-screen-notifications',
  Settings = 'settings',
  Login = 'login',
  Profile = 'profile',
  Quit = 'quit',
  Registration = 'registration',
  Reels = 'reels',
}

export enum DefaultMenuItemScreen {
  Settings = 'settings',
  Credentials = 'credentials',
  LauncherNotifications = 'launcherNotifications',
  LauncherAppsGames = 'launcherAppsGames',
  ProfileSelection = 'profileSelection',
  Quit = 'quit',
  Registration = 'registration',
}

export enum CustomMenuItemRoute {
  SearchAssistant = 'search-assistant',
  VoucherRedemption = 'voucher-redemption',
  PhoneMenu = 'phone-menu',
  Login = 'login',
  Logout = 'logout',
}
