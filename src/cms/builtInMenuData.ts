/*
 * Describes the built-in menus as a table from slug to entry. Entries refer to their children by
 * slug, so the table stays flat and the types can check the references.
 */
import type { TextKey } from '../i18n/textKeys';
import { ZorvanDeviceType } from '../platform/ZorvanDeviceType';
import type { MenuLink } from './Menu';
import { defaultHomePageLink, HOME_SCREEN, LinkType } from './Menu';

interface MenuEntry<Slug> {
  /** Absent for an entry that shows no text. */
  readonly title?: TextKey;
  readonly screen: string;
  readonly items?: readonly Slug[];
  readonly link?: MenuLink;
  /** Absent: on all devices. */
  readonly deviceTypes?: readonly ZorvanDeviceType[];
  readonly tags?: readonly string[];
}

/**
 * `NoInfer` lets only the keys decide what `Slug` is. A misspelt name in `items` is then a type
 * error and doesn't widen the union.
 */
export type MenuData<Slug extends string> = Readonly<Record<Slug, MenuEntry<NoInfer<Slug>>>>;

/**
 * The shared limit for entries that other device types don't get from this table. Where `settings`
 * is missing for that reason, `adjustMainMenu` appends its own.
 */
const deviceTypes = [
  ZorvanDeviceType.AppleTV,
  ZorvanDeviceType.AndroidTV,
  ZorvanDeviceType.Tizen,
  ZorvanDeviceType.WebOS,
  ZorvanDeviceType.Browser,
];

/**
 * Gives the order in the menu and, through `as const`, the keys that the table must have: a name
 * added here without an entry below doesn't compile.
 */
const mainItems = ['home', 'live-tv', 'epg', 'vod', 'pvr', 'search', 'settings', 'watchlist'] as const;

export const builtInMenuData: MenuData<'zorvan-main-menu' | 'separator' | (typeof mainItems)[number]> = {
  'zorvan-main-menu': { title: 'cms.mainMenu', screen: '', items: mainItems },
  home: { title: 'cms.home', screen: HOME_SCREEN, link: defaultHomePageLink },
  'live-tv': { title: 'cms.livetv', screen: 'zapper' },
  settings: { title: 'cms.settings', screen: 'settings', deviceTypes },
  epg: { title: 'cms.epg', screen: 'epg', deviceTypes },
  vod: { title: 'cms.films', screen: 'vod', link: { type: LinkType.MENU, slug: 'vod-root' } },
  search: { title: 'cms.search', screen: 'search' },
  pvr: { title: 'cms.pvr', screen: 'pvr' },
  watchlist: { title: 'cms.watchlist', screen: 'watchlist', deviceTypes },
  separator: { screen: 'separator', deviceTypes, tags: ['separator'] },
};
