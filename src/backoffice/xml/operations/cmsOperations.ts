import { Menu } from '../../../cms/Menu';
import { adapterContext } from '../../core/AdapterContext';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { contentOperations } from '../../core/content/contentOperations';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../QuorinAdapter';

/** Otherwise the categories of the back office make menus and pages. */
function isComposed(): boolean {
  const { environment, mainMenuSlug } = adapterContext.settings;
  return Boolean(environment.PagoraURL && environment.PagoraTenant && mainMenuSlug);
}

/** What a vendor keeps in folders can't be opened here. */
function withoutFolders(menu: Menu): Menu {
  return new Menu({ ...menu, items: menu.items.filter(({ filter }) => !filter?.folder) });
}

export const cmsOperations: Operations<CmsOperations, 'getFolder'> = {
  ...contentOperations,

  async getPage(link) {
    return isComposed() ? this.cms.getPage(link) : (await loadDiscovery()).getCategoryPage(this, link);
  },

  async getMainMenu(lastMenu) {
    return withoutFolders(await this.cms.getMainMenu(lastMenu));
  },

  async getMenu(slug, depth) {
    if (!isComposed()) return (await loadDiscovery()).getCategoryMenu(this, slug);
    const menu = withoutFolders(await this.cms.getMenu(slug, depth));
    return this.facts.hidesAdultContent ? (await loadDiscovery()).hideAdultCategories(this, menu) : menu;
  },
};
