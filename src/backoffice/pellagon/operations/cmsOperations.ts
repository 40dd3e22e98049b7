import { LinkType } from '../../../cms/Menu';
import { forwardTo } from '../../../core/forwardTo';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { contentOperations } from '../../core/content/contentOperations';
import { hideForeignVendors } from '../catalogue/hideForeignVendors';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../PellagonAdapter';

export const cmsOperations: Operations<CmsOperations> = {
  ...contentOperations,
  ...forwardTo(loadDiscovery, 'getFolder'),

  async getPage(link) {
    return link.type === LinkType.DYNAMIC ? (await loadDiscovery()).getFolderPage(this, link) : this.cms.getPage(link);
  },

  async getMainMenu(lastMenu) {
    const menu = await this.cms.getMainMenu(lastMenu);
    // It is asked for before the account is known, and kept.
    if (menu.items.some(({ filter }) => filter?.vendor)) await this.entitlements.known;
    return hideForeignVendors(this, menu);
  },

  async getMenu(slug, depth) {
    return hideForeignVendors(this, await this.cms.getMenu(slug, depth));
  },
};
