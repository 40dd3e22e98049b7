import { LinkType } from '../../../cms/Menu';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../Vrx8CatalogAdapter';

export const cmsOperations: Operations<CmsOperations> = {
  async getPage(link) {
    return link.type === LinkType.DYNAMIC ? (await loadDiscovery()).getFolderPage(this, link) : this.cms.getPage(link);
  },

  async getFolder(id, vendor) {
    return (await loadDiscovery()).getFolder(this, id, vendor);
  },
};
