import type { MenuLink } from '../../../cms/Menu';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { AppRoutes } from '../../../core/AppRoutes';
import type { MenuIcon } from './menuIcons';

/** A screen that the menu, or the application itself, puts among the tabs. */
export interface NavigationScreen {
  /** Made of its screen and its slug. */
  readonly route: string;
  /** The name of its tab. */
  readonly appRoute: string;
  /** The first screen of its tab, or nothing for a button that opens none. */
  readonly screenType?: string;
  readonly title: string;
  readonly icon?: MenuIcon;
  readonly link?: MenuLink;
  /** It opens first. */
  readonly primary?: boolean;
  readonly position: string;
  readonly type: string;
  readonly disabled: boolean;
  /** Opening it may take an adult's PIN. */
  readonly isAdult?: boolean;
  /** What the tab and every screen above it start with. */
  readonly initialParams: object;
}

function createScreen(route: AppRoutes, fields: Partial<NavigationScreen>): NavigationScreen {
  const position = MenuAlignment.Hidden;
  const names = { route, appRoute: route, screenType: route, title: route };
  return { ...names, type: MenuType.Default, position, disabled: false, initialParams: {}, ...fields };
}

const { Top } = MenuAlignment;
const { Login } = MenuType;

/** The screens that no menu item carries. */
export const ownScreens = {
  welcome: createScreen(AppRoutes.Welcome, { type: Login, position: Top, primary: true }),
  device: createScreen(AppRoutes.Device, { type: Login, primary: false }),
  empty: createScreen(AppRoutes.Empty, { primary: false }),
  /** Tiles open channels there, whether or not the operator's menu has an item for it. */
  zapper: createScreen(AppRoutes.Zapper, { primary: false }),
  appStoreBanner: createScreen(AppRoutes.AppStoreBannerScreen, { type: Login, position: Top }),
  appStoreSettings: createScreen(AppRoutes.Settings, { type: Login, position: Top }),
};
