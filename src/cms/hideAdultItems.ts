import { mw } from '../core/mw';
import { Menu } from './Menu';

/** Only a profile that may see adult content gets the items that lead to it. */
export function hideAdultItems(menu: Menu): Menu {
  const profile = mw.customer.currentProfile;
  const showsAdultItems = profile && (!profile.isPCEnabled || profile.showAdultContent);
  return showsAdultItems ? menu : new Menu({ ...menu, items: menu.items.filter((item) => !item.isAdult) });
}
