/*
 * The contract by which an adapter supplies what the operator edits: pages, menus, styling,
 * translations, consents and avatars. Navigation starts with a menu, and a page is then asked for
 * by a `MenuLink`. All answers are promises, so a failure reaches the caller as a rejection.
 */
import type { Menu, MenuLink } from '../../../cms/Menu';
import type { Page } from '../../../cms/Page';
import type { Styling } from '../../../cms/Styling';
import type { Translations } from '../../../cms/Translations';
import type { Avatar } from '../../../model/account/Avatar';
import type { ConsentDefinition } from '../../../model/account/customer';

export interface CmsOperations {
  getPage(link: MenuLink): Promise<Page>;
  /** `lastMenu` stands in for one that can't be had. */
  getMainMenu(lastMenu?: Menu): Promise<Menu>;
  /**
   * Takes no menu to fall back on, unlike `getMainMenu`, so its caller has to handle a failure.
   */
  getMenu(slug: string, depth: number): Promise<Menu>;
  getFolder(id: string, vendor: string): Promise<Menu>;
  /** Fails with `CMSStylingNotFound` for a name that the operator doesn't have. */
  getStyling(name: string, version: string): Promise<Styling>;
  getTranslations(version: string): Promise<Translations>;
  getAvailableUILanguages(): Promise<string[]>;
  getDefaultUILanguage(): Promise<string>;
  getConsentList(): Promise<ConsentDefinition[]>;
  getAvatars(): Promise<Avatar[]>;
  getAvatarById(id: string): Promise<Avatar>;
  getDefaultAvatar(): Promise<Avatar>;
}
