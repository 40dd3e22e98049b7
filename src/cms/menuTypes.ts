export enum MenuType {
  Default = 'default',
  /** Opens a screen of the application itself. */
  Native = 'native',
  Login = 'login',
  Profile = 'profile',
  /** An on-demand category, whose `filter` gives its content. */
  VodMenu = 'vod-menu',
}

export enum MenuAlignment {
  Top = 'top',
  Center = 'center',
  Bottom = 'bottom',
  IconArea = 'icon-area',
  /** Has a route, but is never shown. */
  Hidden = 'hidden',
}

export enum MenuSubcategoriesMode {
  InlineList = 'InlineList',
  Grouped = 'Grouped',
}

export enum ActionType {
  Custom = 'CUSTOM',
  Page = 'PAGE',
  Filterng = 'FILTERNG',
  VarnelNode = 'VARNEL_NODE',
  DynamicMenu = 'dynamicmenu',
}
