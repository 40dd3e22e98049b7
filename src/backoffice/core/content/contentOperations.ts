import type { CmsOperations } from '../adapter/CmsOperations';
import type { PagoraManager } from './PagoraManager';

type ContentOperation = Exclude<keyof CmsOperations, 'getPage' | 'getFolder'>;

/** All that the content service answers for any back office. `this` is the adapter. */
export const contentOperations: Pick<CmsOperations, ContentOperation> &
  ThisType<{ readonly cms: Pick<PagoraManager, ContentOperation> }> = {
  getMainMenu(lastMenu) {
    return this.cms.getMainMenu(lastMenu);
  },

  getMenu(slug, depth) {
    return this.cms.getMenu(slug, depth);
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
