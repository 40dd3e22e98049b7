import { boProxy } from '../backoffice/core/boProxy';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { waitAtMost } from '../core/timers';
import { loadLastLanguage } from '../i18n/lastLanguage';
import type { StoredItem } from '../platform/storage';
import { CmsStyling } from './CmsStyling';
import type { CMSEvents } from './cmsEvents';
import type { Menu, MenuLink } from './Menu';
import type { Page } from './Page';
import { CMS_PATIENCE_MS } from './patience';
import type { Styling } from './Styling';
import { stylingStore } from './stylingStore';
import type { Translations } from './Translations';

const TAG = 'CMS';

/** Pages, menus, look and wording of the operator, through whichever back office is active. */
export class CMS extends EventEmitter<CMSEvents> {
  private readonly styling = new CmsStyling(this);
  private translationsVersion: string | null = null;

  getPage(link: MenuLink): Promise<Page> {
    return boProxy.bo.getPage(link);
  }

  getMainMenu(): Promise<Menu> {
    return boProxy.bo.getMainMenu();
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

  async getCrossLoginData(): Promise<StoredItem[]> {
    return mw.configuration.uiStylingClearOnLogout ? [] : stylingStore.getCrossLoginData();
  }

  setSupportedTranslationsVersion(version: string): void {
    this.translationsVersion = version;
  }

  /** Sets the language of the requests that are made before the interface has chosen its own. */
  async initializeI18N(): Promise<void> {
    const language = (await loadLastLanguage()) || (await waitAtMost(CMS_PATIENCE_MS, fetchDefaultUILanguage()));
    if (language) mw.language.uiLanguage = language;
  }

  /** Never fails: without the operator's wording the shipped texts stand. */
  async getTranslations(): Promise<Translations> {
    try {
      if (!this.translationsVersion) throw new MWError(MWErrorType.ImproperConfiguration, 'no translations version');
      const translations = await boProxy.bo.getTranslations(this.translationsVersion);
      return new Map([...translations].filter(([language]) => mw.configuration.uiLanguages.includes(language)));
    } catch (error) {
      Log.error(TAG, 'Failed to get translations', error);
      return new Map();
    }
  }

  uninitialize(): void {
    this.clear();
    this.styling.cancelRefresh();
  }
}

async function fetchDefaultUILanguage(): Promise<string> {
  try {
    return await boProxy.bo.getDefaultUILanguage();
  } catch (error) {
    Log.info(TAG, 'Unable to get default UI language from BO', error);
    return '';
  }
}
