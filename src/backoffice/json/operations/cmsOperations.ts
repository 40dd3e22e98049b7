import { LinkType } from '../../../cms/Menu';
import type { CmsOperations } from '../../core/adapter/CmsOperations';
import { loadDiscovery } from '../loadDiscovery';
import type { Operations } from '../Vrx8CatalogAdapter';

export const cmsOperations: Operations<CmsOperations> = {
  async getPage(link) {
    return link.type === LinkType.DYNAMIC ? (await loadDiscovery()).getFolderPage(this, link) : this.cms.getPage(link);
  },

  getMainMenu(lastMenu) {
    return this.cms.getMainMenu(lastMenu);
  },

  getMenu(slug, depth) {
    return this.cms.getMenu(slug, depth);
  },

  async getFolder(id, vendor) {
    return (await loadDiscovery()).getFolder(this, id, vendor);
  },

  getStyling(name, version) {
    return this.cms.getStyling(name, version);
  },

  getTranslations(version) {
    return this.cms.getTranslations(version);
  },

  getAvailableUILanguages() {
    return this.cms.getAvailableUILanguages();
  },

  getDefaultUILanguage() {
    return this.cms.getDefaultUILanguage();
  },

  getConsentList() {
    return this.cms.getConsentList();
  },

  getAvatars() {
    return this.cms.getAvatars();
  },

  getAvatarById(id) {
    return this.cms.getAvatarById(id);
  },

  getDefaultAvatar() {
    return this.cms.getDefaultAvatar();
  },
};
