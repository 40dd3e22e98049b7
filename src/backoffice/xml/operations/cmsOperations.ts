import { adapterContext } from '../../core/AdapterContext';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { loadDetails } from '../catalogue/loadDetails';
import type { Operations } from '../QuorinAdapter';

/** Otherwise the categories of the back office make menus and pages. */
const isComposed = () => Boolean(adapterContext.settings.mainMenuSlug);

export const cmsOperations: Operations<CmsOperations> = {
  async getPage(link) {
    return isComposed() ? this.cms.getPage(link) : (await loadDetails()).getCategoryPage(this, link);
  },

  async getMenu(slug, depth) {
    if (!isComposed()) return (await loadDetails()).getCategoryMenu(this, slug);
    const menu = await this.cms.getMenu(slug, depth);
    return this.facts.hidesAdultContent ? (await loadDetails()).hideAdultCategories(this, menu) : menu;
  },
};
