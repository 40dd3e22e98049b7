import { endpoint, kept } from '../http/endpoint';

export const CONTENT_SERVICE = 'cms';

/** It is read without signing in. The local operator routes by this table. */
export const CmsEndpoints = {
  getConfig: endpoint('GET', CONTENT_SERVICE, 'clientconfiguration/versions/:schemaVersion'),
  getStyling: kept('pages', CONTENT_SERVICE, 'brands/:name/:version'),
  getMenu: kept('pages', CONTENT_SERVICE, 'menu/:slug'),
  getPage: kept('pages', CONTENT_SERVICE, 'pages/:slug'),
  getAvailableUILanguages: kept('pages', CONTENT_SERVICE, 'languages/v1'),
  getDefaultUILanguage: kept('pages', CONTENT_SERVICE, 'languages/v1/default'),
  getTranslations: kept('pages', CONTENT_SERVICE, 'public/translation/:version'),
  getConsentList: kept('pages', CONTENT_SERVICE, 'consent'),
  getAvatars: endpoint('GET', CONTENT_SERVICE, 'avatars'),
  getAvatarById: endpoint('GET', CONTENT_SERVICE, 'avatars/:avatarId'),
} as const;
