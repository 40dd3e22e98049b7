import { LinkType } from '../../../cms/Menu';
import { forwardTo } from '../../../core/forwardTo';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { contentOperations } from '../../core/content/contentOperations';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../Vrx8CatalogAdapter';

export const cmsOperations: Operations<CmsOperations> = {
  ...contentOperations,
  ...forwardTo(loadDiscovery, 'getFolder'),

  async getPage(link) {
    return link.type === LinkType.DYNAMIC ? (await loadDiscovery()).getFolderPage(this, link) : this.cms.getPage(link);
  },
};
