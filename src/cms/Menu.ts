export enum LinkType {
  MENU = 'menu-slug',
  PAGE = 'page-slug',
  DYNAMIC = 'dynamic-page',
}

export interface MenuLink {
  readonly type: LinkType;
  readonly slug: string;
}

export interface Menu {
  readonly title: string;
  readonly slug: string;
  /** The screen that the item opens, or "". */
  readonly screen: string;
  readonly items: readonly Menu[];
  readonly link?: MenuLink;
  readonly isAdult: boolean;
}

export const HOME_SCREEN = 'home';

export const defaultHomePageLink: MenuLink = { type: LinkType.PAGE, slug: 'zorvan-home-page' };

export function getHomePageLink(mainMenu: Menu): MenuLink {
  const home = mainMenu.items.find((item) => item.screen === HOME_SCREEN && item.link?.type === LinkType.PAGE);
  return home?.link ?? defaultHomePageLink;
}
