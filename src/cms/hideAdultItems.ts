import { adapterContext } from '../backoffice/core/AdapterContext';
import { Menu } from './Menu';

/** Only a profile that may see adult content gets the items that lead to it. */
export function hideAdultItems(menu: Menu): Menu {
  const { showsAdultContent } = adapterContext.viewer;
  return showsAdultContent ? menu : new Menu({ ...menu, items: menu.items.filter((item) => !item.isAdult) });
}
