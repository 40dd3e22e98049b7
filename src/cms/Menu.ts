/*
 * Holds a menu as a read-only tree, in which an entry may have entries of its own, a screen to
 * open, a link or a content filter. The constructor fills in lists, flags and modes that were not
 * given, so code that walks the tree needs no checks for them. A changed menu is made by spreading
 * the old one into the constructor with the new fields after it. The functions below work on
 * finished menus: they key an entry, tell menus from media and find the home page.
 */
import type { ContentFilter } from '../model/catalog/ContentFilter';
import type { Picture } from '../model/pictures/Picture';
import { MenuAlignment, MenuSubcategoriesMode, MenuType } from './menuTypes';

export enum LinkType {
  MENU = 'menu-slug',
  PAGE = 'page-slug',
  DYNAMIC = 'dynamic-page',
}

export interface MenuLink {
  readonly type: LinkType;
  readonly slug: string;
  /** With `vendor` and `title`: the media folder of a dynamic page. */
  readonly folder?: string;
  readonly vendor?: string;
  readonly title?: string;
  readonly idType?: string;
}

/**
 * `getType` is left out because it sits on the prototype: spreading a `Menu` copies its fields but
 * not that method, so a spread has to go through the constructor to be a menu again.
 */
export type MenuFields = Pick<Menu, 'title' | 'slug' | 'screen'> & Partial<Omit<Menu, 'getType'>>;

export class Menu {
  static readonly empty = new Menu({ title: '', slug: '', screen: '' });

  readonly title: string;
  readonly slug: string;
  /** The screen that the item opens, or "". */
  readonly screen: string;
  readonly pictures: readonly Picture[];
  readonly items: readonly Menu[];
  readonly screenParameters: Readonly<Record<string, unknown>>;
  readonly filter?: ContentFilter;
  readonly link?: MenuLink;
  /** A `MenuAlignment`, unless the editor wrote something else. */
  readonly position: string;
  /** A `MenuType`, unless the editor wrote something else. */
  readonly type: string;
  readonly isAdult: boolean;
  readonly isDisabled: boolean;
  readonly primary: boolean;
  readonly subcategoriesMode: MenuSubcategoriesMode;
  readonly backgroundColor?: string;
  readonly backgroundGradientPrimaryColor?: string;
  readonly backgroundGradientSecondaryColor?: string;

  constructor(fields: MenuFields) {
    this.title = fields.title;
    this.slug = fields.slug;
    this.screen = fields.screen;
    this.pictures = fields.pictures ?? [];
    this.items = fields.items ?? [];
    this.screenParameters = fields.screenParameters ?? {};
    this.filter = fields.filter;
    this.link = fields.link;
    this.position = fields.position ?? MenuAlignment.Center;
    // With `||` an empty type also becomes the default, whereas an empty `position` is kept by its
    // `??`.
    this.type = fields.type || MenuType.Default;
    this.isAdult = fields.isAdult ?? false;
    this.isDisabled = fields.isDisabled ?? false;
    this.primary = fields.primary ?? false;
    this.subcategoriesMode = fields.subcategoriesMode ?? MenuSubcategoriesMode.Grouped;
    this.backgroundColor = fields.backgroundColor;
    this.backgroundGradientPrimaryColor = fields.backgroundGradientPrimaryColor;
    this.backgroundGradientSecondaryColor = fields.backgroundGradientSecondaryColor;
  }

  getType(): 'Menu' {
    return 'Menu';
  }
}

/** What tells an entry from its neighbours. The folders of a vendor have no slug. */
export function getMenuKey({ slug, filter }: Menu): string {
  return slug || filter?.value || '';
}

/** For lists that mix menus and media. */
export function isMenu(value: { getType(): unknown } | null | undefined): value is Menu {
  return value?.getType() === 'Menu';
}

export const HOME_SCREEN = 'home';

export const defaultHomePageLink: MenuLink = { type: LinkType.PAGE, slug: 'zorvan-home-page' };

/**
 * Looks at the top level only and takes the first match. A home entry whose link is a `menu-slug`
 * is passed over, so without another match the built-in page answers.
 */
export function getHomePageLink(mainMenu: Menu): MenuLink {
  const home = mainMenu.items.find((item) => item.screen === HOME_SCREEN && item.link?.type === LinkType.PAGE);
  return home?.link ?? defaultHomePageLink;
}
