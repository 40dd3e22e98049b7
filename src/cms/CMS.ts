import { boProxy } from '../backoffice/core/boProxy';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type { ConsentDefinition, ConsentInfo } from '../model/account/customer';
import type { StoredItem } from '../platform/storage';
import { adjustMainMenu } from './adjustMainMenu';
import { CMSMapper } from './CMSMapper';
import { CmsLanguages } from './CmsLanguages';
import { CmsStyling } from './CmsStyling';
import type { FeedbackDefinition } from './FeedbackDefinition';
import { FeedbackType } from './FeedbackDefinition';
import type { Menu, MenuLink } from './Menu';
import { LinkType } from './Menu';
import type { ExternalLoginDataSource, Page } from './Page';
import type * as pageReaders from './pageReaders';
import type { WelcomePageData } from './pageReaders';
import { createCheckSubscriptionMenu } from './predefinedMenus';
import type { Styling } from './Styling';
import { stylingStore } from './stylingStore';

const TAG = 'CMS';

/** Pages, menus, look and wording of the operator, through whichever back office is active. */
export class CMS extends CmsLanguages {
  private readonly styling = new CmsStyling(this);
  private mainMenuRequest?: { readonly language: string; readonly answer: Promise<Menu> };
  private mainMenu?: Menu;

  getPage(link: MenuLink): Promise<Page> {
    return boProxy.bo.getPage(link);
  }

  async getWelcomePage(): Promise<WelcomePageData | null> {
    const slug = mw.configuration.welcomePage;
    return slug
      ? this.readPage(slug, 'Error fetching welcome page:', (readers, page) => readers.parseWelcomePage(page))
      : null;
  }

  getExternalLoginPage(): Promise<ExternalLoginDataSource | null> {
    return this.readPage(mw.configuration.loginSlug, 'Error fetching external login page:', (readers, page) =>
      readers.parseExternalLoginPage(page),
    );
  }

  async getFeedbackDefinition(): Promise<FeedbackDefinition> {
    const slug = mw.configuration.customerFeedbackSlug;
    if (!slug) return { type: FeedbackType.None };
    const definition = await this.readPage(slug, 'getFeedbackDefinition: Error loading feedback', (readers, page) =>
      readers.parseFeedbackPageResponse(page),
    );
    return definition ?? { type: FeedbackType.None };
  }

  async getTextPageDefinition(slug: string | undefined): Promise<string | null> {
    if (!slug) return null;
    return this.readPage(slug, `Error fetching text page ${slug}:`, (readers, page) =>
      readers.parseTextPageResponse(page),
    );
  }

  // Bound, because screens hand them to their loader of text pages.
  readonly getStoreBannerDefinition = () => this.getTextPageDefinition(mw.configuration.appStoreRedirectionSlug);
  readonly getPurchaseTermsDefinition = () => this.getTextPageDefinition(mw.configuration.purchaseTermsSlug);
  readonly getOxxoPurchaseTermsDefinition = () => this.getTextPageDefinition(mw.configuration.oxxoPurchaseTermsSlug);

  getMenu(slug: string, depth: number): Promise<Menu> {
    return boProxy.bo.getMenu(slug, depth);
  }

  getFolder(id: string, vendor: string): Promise<Menu> {
    return boProxy.bo.getFolder(id, vendor);
  }

  /** The home page and the menu bar ask for it at the same time, and share the request. */
  async getMainMenu(): Promise<Menu> {
    const language = mw.language.uiLanguage;
    if (this.mainMenuRequest?.language !== language) {
      this.mainMenuRequest = { language, answer: boProxy.bo.getMainMenu(this.mainMenu) };
    }
    const request = this.mainMenuRequest;
    try {
      const menu = await request.answer;
      if (request === this.mainMenuRequest) this.mainMenu = menu;
      return adjustMainMenu(menu);
    } finally {
      if (request === this.mainMenuRequest) this.mainMenuRequest = undefined;
    }
  }

  /** The last one that arrived, or else the built-in one, in the form for the profile of this moment. */
  getKnownMainMenu(): Menu {
    return adjustMainMenu(this.mainMenu ?? CMSMapper.getMainMenu());
  }

  getUnauthenticatedMainMenu(): Menu {
    return adjustMainMenu(CMSMapper.getMainMenu(), true);
  }

  getCheckSubscriptionMenu(): Menu {
    return createCheckSubscriptionMenu();
  }

  getConsentList(): Promise<ConsentDefinition[]> {
    return boProxy.bo.getConsentList();
  }

  getConsentInfoList(): Promise<ConsentInfo[]> {
    return boProxy.bo.getConsentInfoList();
  }

  setSupportedStylingVersion(version: string): void {
    this.styling.setSupportedVersion(version);
  }

  /** Offers the first styling. It never fails, and doesn't wait long for a service that is slow or down. */
  initialize(): Promise<void> {
    return this.styling.initialize();
  }

  /** Answers the styling that it offered, or null when there is nothing new. */
  setCustomerStyling(name: string | undefined): Promise<Styling | null> {
    return this.styling.setCustomerStyling(name);
  }

  /** The interface's answer to an offer. A null revision says that it is back at its built-in look. */
  stylingApplied(revision: string | null, applied: boolean): Promise<void> {
    return this.styling.stylingApplied(revision, applied);
  }

  refreshStyling(allowDefault = true): Promise<Styling | null> {
    return this.styling.refreshStyling(allowDefault);
  }

  scheduleRefresh(): void {
    this.styling.scheduleRefresh();
  }

  cancelRefresh(): void {
    this.styling.cancelRefresh();
  }

  /** "" while the look is the built-in one. */
  getAppliedStylingName(): string {
    return this.styling.getAppliedStylingName();
  }

  /** The stored styling, if it is of the version that the interface supports. */
  getStyling(): Promise<Styling | null> {
    return this.styling.getStyling();
  }

  getCachedStyling(): Promise<Styling | null> {
    return stylingStore.getCached();
  }

  /** The next start then has the built-in look from its first page on. */
  forgetStyling(): Promise<void> {
    return stylingStore.removeCached();
  }

  async getCrossLoginData(): Promise<StoredItem[]> {
    return mw.configuration.uiStylingClearOnLogout ? [] : stylingStore.getCrossLoginData();
  }

  uninitialize(): void {
    this.clear();
    this.cancelRefresh();
  }

  /** Never fails: a page that is missing or broken only hides the feature that needs it. */
  private async readPage<Result>(
    slug: string,
    failure: string,
    read: (readers: typeof pageReaders, page: Page) => Result,
  ): Promise<Result | null> {
    try {
      const [readers, page] = await Promise.all([import('./pageReaders'), this.getPage({ type: LinkType.PAGE, slug })]);
      return read(readers, page);
    } catch (error) {
      Log.error(TAG, failure, error);
      return null;
    }
  }
}
