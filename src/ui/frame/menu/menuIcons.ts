import { isMobile } from '../../../platform/flags';
import { IconType } from '../../kit/icon/IconType';

export enum MenuIconType {
  /** Pictures of the operator. */
  Uri = 'uri',
  /** Icons of the application. */
  Svg = 'svg',
}

interface IconSet<Picture> {
  readonly active: Picture;
  readonly inactive: Picture;
}

export type MenuIcon =
  | {
      readonly type: MenuIconType.Uri;
      readonly iconSet: IconSet<{ readonly uri: string }>;
      /** Stands in for a picture that can't be had. */
      readonly builtIn?: IconSet<IconType>;
    }
  | { readonly type: MenuIconType.Svg; readonly iconSet?: IconSet<IconType> };

type BuiltInIconSets = ReadonlyMap<string, IconSet<IconType>>;

const same = (icon: IconType) => ({ active: icon, inactive: icon });
/** Big screens mark the selected item otherwise. */
const onTouch = (inactive: IconType, active: IconType) => ({ active: isMobile ? active : inactive, inactive });

/** By an item's `screen`. */
export const defaultMenuIconSets: BuiltInIconSets = new Map([
  ['home', onTouch(IconType.HomeSidebar, IconType.HomeSidebarActive)],
  ['zapper', onTouch(IconType.LiveTvSidebar, IconType.LiveTvSidebarActive)],
  ['settings', onTouch(IconType.SettingsSidebar, IconType.SettingsSidebarActive)],
  ['epg', { active: IconType.EpgSidebarActive, inactive: IconType.EpgSidebar }],
  ['vod', onTouch(IconType.VodSidebar, IconType.VodSidebarActive)],
  ['search', onTouch(IconType.SearchSidebar, IconType.SearchSidebarActive)],
  ['search-assistant', same(IconType.Microphone)],
  ['pvr', onTouch(IconType.PvrSidebar, IconType.PvrSidebarActive)],
  ['watchlist', onTouch(IconType.WatchListSidebar, IconType.WatchListSidebarActive)],
  ['launcherNotifications', onTouch(IconType.NotificationsSidebar, IconType.NotificationsSidebarActive)],
  ['launcherAppsGames', onTouch(IconType.ApplicationsSidebar, IconType.ApplicationsSidebarActive)],
  ['quit', same(IconType.Close)],
  ['voucher-redemption', onTouch(IconType.VoucherSidebar, IconType.VoucherSidebarActive)],
  ['products', { active: IconType.SubscriptionsMenuActive, inactive: IconType.SubscriptionsMenu }],
  ['reel', { active: IconType.ReelsActive, inactive: IconType.Reels }],
  ['checkSubscription', { active: IconType.SubscriptionsMenuActive, inactive: IconType.SubscriptionsMenu }],
  ['login', same(IconType.MenuLogin)],
  ['logout', same(IconType.MenuLogout)],
]);
