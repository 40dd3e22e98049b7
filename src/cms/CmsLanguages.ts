/*
 * Settles the language for the first requests, and fetches the operator's languages and wording
 * from the active back office. Each back office call goes through `ask`, which logs a failure and
 * passes it on, so that the caller decides what stands in for the answer. The `retrieve` methods
 * store what they get, and the plain getters return what was stored last. A translations version
 * has to be set before any wording can be fetched.
 */
import { boProxy } from '../backoffice/core/boProxy';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { waitAtMost } from '../core/timers';
import { loadLastLanguage } from '../i18n/lastLanguage';
import type { CMSEvents } from './cmsEvents';
import { CMS_PATIENCE_MS } from './patience';
import type { Translations } from './Translations';

const TAG = 'CMS';

/** The part of `CMS` that knows the operator's languages and wording. */
export class CmsLanguages extends EventEmitter<CMSEvents> {
  private translationsVersion: string | null = null;
  private uiLanguages: readonly string[] = [];
  /**
   * Empty until a retrieval succeeds. A failed one leaves the earlier value, since the assignment
   * comes after the wait.
   */
  private defaultUILanguage = '';

  setSupportedTranslationsVersion(version: string): void {
    this.translationsVersion = version;
  }

  /** Sets the language of the requests that are made before the interface has chosen its own. */
  async initializeI18N(): Promise<void> {
    let language = await loadLastLanguage();
    if (!language) {
      // Asked only when no language was saved. The wait is bounded and a failure is swallowed, so
      // that a start can't hang or break on this request.
      await waitAtMost(CMS_PATIENCE_MS, this.retrieveDefaultUILanguage()).catch(() =>
        Log.info(TAG, 'Unable to get default UI language from BO'),
      );
      language = this.defaultUILanguage;
    }
    // Still empty when no default arrived, and then the language that the middleware already has
    // stays.
    if (language) mw.language.uiLanguage = language;
    Log.debug(TAG, 'UI language', mw.language.uiLanguage);
  }

  /**
   * As the content service reported them to `retrieveAvailableUILanguages`, which no start asks for: those that a viewer
   * may choose are `mw.configuration.uiLanguages`.
   */
  getUILanguages(): readonly string[] {
    return this.uiLanguages;
  }

  getDefaultUILanguage(): string {
    return this.defaultUILanguage;
  }

  async retrieveAvailableUILanguages(): Promise<void> {
    this.uiLanguages = await this.getBOAvailableUILanguages();
  }

  async retrieveDefaultUILanguage(): Promise<void> {
    this.defaultUILanguage = await this.getBODefaultUILanguage();
  }

  getBOAvailableUILanguages(): Promise<string[]> {
    return ask(() => boProxy.bo.getAvailableUILanguages(), 'getBOAvailableUILanguages: no UI languages available');
  }

  getBODefaultUILanguage(): Promise<string> {
    return ask(() => boProxy.bo.getDefaultUILanguage(), 'getBODefaultUILanguage: no default UI language available');
  }

  /**
   * A missing version rejects, but a failed request gives an empty map.
   */
  async getBOTranslations(): Promise<Translations> {
    // A local constant stays narrowed to a string inside the callback below.
    const version = this.translationsVersion;
    if (!version) throw new MWError(MWErrorType.ImproperConfiguration, 'no translations version');
    return ask(() => boProxy.bo.getTranslations(version), 'getBOTranslations: no translations available').catch(
      () => new Map(),
    );
  }

  /** Never fails: without the operator's wording the shipped texts stand. */
  async getTranslations(): Promise<Translations> {
    try {
      // Awaited inside the `try`, so that the error for a missing version also ends as an empty
      // map.
      return this.filterTranslations(await this.getBOTranslations());
    } catch (error) {
      Log.error(TAG, 'Failed to get translations', error);
      return new Map();
    }
  }

  filterTranslations(translations: Translations): Translations {
    // Wording for 'de' and 'en' with only 'en' configured leaves 'en'. The map passed in isn't
    // changed.
    return new Map([...translations].filter(([language]) => mw.configuration.uiLanguages.includes(language)));
  }
}

async function ask<Answer>(request: () => Promise<Answer>, failure: string): Promise<Answer> {
  try {
    // Without `await` here a rejection would pass by the `catch` and go unlogged.
    return await request();
  } catch (error) {
    Log.error(TAG, failure, error);
    throw error;
  }
}
