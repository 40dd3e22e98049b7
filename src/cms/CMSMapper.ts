import { t } from '../i18n/i18n';
import { deviceInfo } from '../platform/deviceInfo';
import type { MenuData } from './builtInMenuData';
import { builtInMenuData } from './builtInMenuData';
import { Menu } from './Menu';

export const CMSMapper = { getMainMenu, getMenu, shouldDisplayMenu };

/** The main menu for an operator who has none in the content service, in the language of this moment. */
function getMainMenu(): Menu {
  return getMenu('zorvan-main-menu', builtInMenuData);
}

function getMenu<Slug extends string>(slug: NoInfer<Slug>, data: MenuData<Slug>): Menu {
  const { title, screen, link, items = [] } = data[slug];
  const shown = items.filter((item) => shouldDisplayMenu<Slug>(item, data));
  return new Menu({
    title: title ? t(title) : slug,
    slug,
    screen,
    link,
    items: shown.map((item) => getMenu<Slug>(item, data)),
  });
}

function shouldDisplayMenu<Slug extends string>(slug: NoInfer<Slug>, data: MenuData<Slug>): boolean {
  return data[slug].deviceTypes?.includes(deviceInfo.deviceType) ?? true;
}
