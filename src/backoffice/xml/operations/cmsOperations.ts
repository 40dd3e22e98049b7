import type { CmsOperations } from '../../core/adapter/CmsOperations';
import type { Operations } from '../QuorinAdapter';

export const cmsOperations: Operations<CmsOperations> = {
  getPage(link) {
    return this.cms.getPage(link);
  },
};
