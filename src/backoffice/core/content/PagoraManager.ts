import { avatarFromJSON, avatarsFromJSONArray, consentFromJson } from '../../../cms/accountRecords';
import { CategoryMapper } from '../../../cms/CategoryMapper';
import { CMSMapper } from '../../../cms/CMSMapper';
import { hideAdultItems } from '../../../cms/hideAdultItems';
import type { Menu, MenuLink } from '../../../cms/Menu';
import type { Page } from '../../../cms/Page';
import { pageFromJson } from '../../../cms/pageFromJson';
import type { Styling } from '../../../cms/Styling';
import { stylingFromJson } from '../../../cms/Styling';
import type { Translations } from '../../../cms/Translations';
import { extractLanguages, extractTranslations } from '../../../cms/Translations';
import { ZvfdMapper } from '../../../cms/ZvfdMapper';
import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isRecord, readEach, readRecord } from '../../../core/wire';
import type { Avatar } from '../../../model/account/Avatar';
import type { ConsentDefinition } from '../../../model/account/customer';
import type { JsonRequest } from '../http/JsonRequest';
import { requestTo } from '../http/JsonRequest';
import { CmsEndpoints } from './contentEndpoints';

const TAG = 'PagoraManager';

export interface CmsRequester {
  sendRequest(request: JsonRequest): Promise<unknown>;
}

/** The client of the content service. It keeps nothing: every call is one request. */
export class PagoraManager {
  constructor(private readonly requester: CmsRequester) {}

  async getConfig(schemaVersion: string): Promise<Record<string, unknown>> {
    Log.debug(TAG, 'getConfig');
    try {
      // The answer holds the client's password and the pictures' signing key.
      const request = { ...requestTo(CmsEndpoints.getConfig, { schemaVersion }), secret: true };
      return ZvfdMapper.zvfdSectionsFromJson(await this.requester.sendRequest(request));
    } catch (error) {
      throw toRemoteDefinitionError(error);
    }
  }

  async getStyling(name: string, version: string): Promise<Styling> {
    Log.debug(TAG, `getStyling name: ${name}, version: ${version}`);
    const request = requestTo(CmsEndpoints.getStyling, { name, version });
    return stylingFromJson(await this.send(request, MWErrorType.CMSStylingNotFound));
  }

  async getAvailableUILanguages(): Promise<string[]> {
    const json = await this.send(requestTo(CmsEndpoints.getAvailableUILanguages, {}), MWErrorType.UILanguagesNotFound);
    return extractLanguages(json);
  }

  async getDefaultUILanguage(): Promise<string> {
    const request = requestTo(CmsEndpoints.getDefaultUILanguage, {});
    const json = await this.send(request, MWErrorType.DefaultUILanguageNotFound);
    return readRecord(json, 'defaultLanguage').text('language');
  }

  async getTranslations(version: string): Promise<Translations> {
    Log.debug(TAG, 'getTranslations');
    const request = requestTo(CmsEndpoints.getTranslations, { version });
    return extractTranslations(await this.send(request, MWErrorType.TranslationsNotFound));
  }

  async getPage({ slug }: MenuLink): Promise<Page> {
    const json = await this.requester.sendRequest({
      ...requestTo(CmsEndpoints.getPage, { slug }),
      queryParams: { language: mw.language.uiLanguage },
    });
    const page = pageFromJson(json);
    if (!page) throw new MWError(MWErrorType.ParsingError, `Could not parse page ${slug}`);
    return page;
  }

  async getMenu(slug: string, depth: number): Promise<Menu> {
    return hideAdultItems(await this.fetchMenu(slug, depth));
  }

  /**
   * Never fails: `lastMenu` stands in, or else the built-in one. It has all its items, because it is asked for before
   * there is a profile.
   */
  async getMainMenu(lastMenu?: Menu): Promise<Menu> {
    Log.debug(TAG, 'getMainMenu');
    const slug = mw.configuration.mainMenuSlug;
    // Not the last one, which may be in another language.
    if (!slug) return this.getDefaultMainMenu();
    try {
      return await this.fetchMenu(slug, 1);
    } catch (error) {
      Log.error(TAG, 'Call to Pagora instances failed, fallback to defaultMainMenu.', error);
    }
    return lastMenu ?? this.getDefaultMainMenu();
  }

  async getDefaultMainMenu(): Promise<Menu> {
    return CMSMapper.getMainMenu();
  }

  /** Never fails: without the operator's texts there is nothing to agree to. */
  async getConsentList(): Promise<ConsentDefinition[]> {
    try {
      const json = await this.requester.sendRequest(requestTo(CmsEndpoints.getConsentList, {}));
      return readEach(isRecord(json) ? Object.values(json) : json, 'consents', consentFromJson);
    } catch (error) {
      Log.error(TAG, 'getConsentList: Error:', error);
      return [];
    }
  }

  async getAvatars(): Promise<Avatar[]> {
    return avatarsFromJSONArray(await this.requester.sendRequest(requestTo(CmsEndpoints.getAvatars, {})));
  }

  async getAvatarById(avatarId: string): Promise<Avatar> {
    const json = await this.send(requestTo(CmsEndpoints.getAvatarById, { avatarId }), MWErrorType.AvatarNotFound);
    const avatar = avatarFromJSON(json);
    if (!avatar)
      throw new MWError(MWErrorType.ParsingError, `Could not parse avatar with id ${avatarId}`, undefined, json);
    return avatar;
  }

  getDefaultAvatar(): Promise<Avatar> {
    return this.getAvatarById('default');
  }

  private async fetchMenu(slug: string, depth: number): Promise<Menu> {
    Log.debug(TAG, `getMenu id: ${slug}, depth: ${depth}`);
    const json = await this.requester.sendRequest({
      ...requestTo(CmsEndpoints.getMenu, { slug }),
      queryParams: { language: mw.language.uiLanguage, depth },
    });
    return CategoryMapper.menuFromJson(json);
  }

  private async send(request: JsonRequest, notFoundType: MWErrorType): Promise<unknown> {
    try {
      return await this.requester.sendRequest(request);
    } catch (error) {
      throw isErrorOfType(error, MWErrorType.HttpNotFound) ? new MWError(notFoundType, error.message) : error;
    }
  }
}

/** A missing connection stays what it is: unlike the other two, it says nothing against the chosen back office. */
function toRemoteDefinitionError(error: unknown): MWError {
  const known = MWError.cast(error);
  if (known?.type === MWErrorType.NetworkNoConnection) return known;
  const [type, message] =
    known?.type === MWErrorType.HttpNotFound
      ? [MWErrorType.RemoteZvfdNotFound, 'Lack of suitable configuration in configuration service.']
      : [MWErrorType.RemoteZvfdUnknownError, 'The configuration service is not available right now.'];
  return new MWError(type, known?.message || message).setUnderlyingError(error);
}
