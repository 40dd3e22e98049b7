import {
  Bell,
  Bookmark,
  Circle,
  CreditCard,
  Film,
  House,
  LayoutGrid,
  LogIn,
  Menu,
  RectangleVertical,
  Search,
  Settings,
  Ticket,
  Tv,
  User,
} from 'lucide';
import { IconType } from '../IconType';
import { dot, line, ring, solid, thin, tinted } from './shapes';

/** A column of channels, and programmes at different times. */
export const guide = line(
  'M4 4h16a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2m3 0v16m4-11.5h4M14 12h4m-7 3.5h5',
);

const reel = [...RectangleVertical, ...solid(line('M11 10v4l3-2z'))];

export const menuDrawings = {
  [IconType.HomeSidebar]: House,
  [IconType.HomeSidebarActive]: tinted(House),
  [IconType.LiveTvSidebar]: Tv,
  [IconType.LiveTvSidebarActive]: tinted(Tv),
  [IconType.SettingsSidebar]: Settings,
  [IconType.SettingsSidebarActive]: tinted(Settings, true),
  [IconType.EpgSidebar]: guide,
  [IconType.EpgSidebarActive]: tinted(guide, true),
  [IconType.VodSidebar]: Film,
  [IconType.VodSidebarActive]: tinted(Film),
  [IconType.SearchSidebar]: Search,
  [IconType.SearchSidebarActive]: tinted(Search),
  [IconType.PvrSidebar]: [...Circle, ...ring(4)],
  [IconType.PvrSidebarActive]: [...tinted(Circle), ...dot(4)],
  [IconType.WatchListSidebar]: Bookmark,
  [IconType.WatchListSidebarActive]: tinted(Bookmark),
  [IconType.NotificationsSidebar]: Bell,
  [IconType.NotificationsSidebarActive]: tinted(Bell, true),
  [IconType.ApplicationsSidebar]: LayoutGrid,
  [IconType.ApplicationsSidebarActive]: tinted(LayoutGrid),
  [IconType.VoucherSidebar]: Ticket,
  [IconType.VoucherSidebarActive]: tinted(Ticket),
  [IconType.SubscriptionsMenu]: CreditCard,
  [IconType.SubscriptionsMenuActive]: tinted(CreditCard),
  [IconType.Reels]: reel,
  [IconType.ReelsActive]: tinted(reel),
  [IconType.User]: User,
  [IconType.Menu]: Menu,
  [IconType.MenuThin]: thin(Menu),
  [IconType.MenuLogin]: LogIn,
  [IconType.Login]: LogIn,
};
