import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { appConfig } from '../platform/appConfig';
import { deviceInfo } from '../platform/deviceInfo';
import { environment } from '../platform/environment';
import { KnownVarsValues } from '../platform/KnownVarsValues';
import { getHashQueryParams } from '../platform/pageAddress';
import { hasText, setTextLanguage } from './i18n';
import { directionOf } from './languageRules';
import { loadLastLanguage, saveLastLanguage } from './lastLanguage';
import { publishLocale } from './locale';
import type { LoadTranslationOptions } from './translationLoader';
import {
  findLanguagesWithTexts,
  loadFallbackTranslation,
  loadTranslation,
  removeTranslationsExcept,
} from './translationLoader';

const TAG = 'i18n';

export interface LanguageChange {
  readonly to: string;
  readonly from?: string;
}

export interface ChangeLanguageOptions {
  readonly loadTranslationOpts?: LoadTranslationOptions;
}

let latestChange = 0;

/**
 * Gives the first screens their texts before the configuration or the content service is known. Fails when not even
 * English arrives: every screen, the error page too, would show bare keys.
 */
export async function initLastLanguage(): Promise<void> {
  const to = forcedLanguage() || (await loadLastLanguage());
  // English is only shown, not stored: stored, it would beat the device's language and the operator's default.
  if (!to) await loadFallbackTranslation();
  else await changeLanguage({ to }, { loadTranslationOpts: { onlyLocalResources: true } });
  if (!hasText('common.error')) throw new MWError(MWErrorType.TranslationsNotFound, 'No texts were loaded');
}

/** The first language on offer among the address's, the stored one and the device's; else the operator's default. */
export async function initializeLanguage(options?: ChangeLanguageOptions): Promise<void> {
  const stored = await loadLastLanguage();
  // During an outage only the built-in offer is known, and choosing from it would overwrite the viewer's language.
  if (stored && !mw.isConfigurationInitialized) return;
  const { uiLanguages } = mw.configuration;
  const chosen = [languageOfAddress(), stored].find((language) => language && uiLanguages.includes(language));
  return changeLanguage({ to: chosen || (await findUsualLanguage()) }, options);
}

/** For whoever has chosen none: the device's language if it is on offer, else the operator's default. */
export async function findUsualLanguage(): Promise<string> {
  const { uiLanguages, defaultUILanguage } = mw.configuration;
  if (appConfig.disableSystemLanguageOnInit) return defaultUILanguage;
  return deviceInfo.getSystemLanguage(await findLanguagesWithTexts(uiLanguages)) || defaultUILanguage;
}

/** Of changes that overlap the last one wins. Texts and direction switch in one step, and nothing is reloaded. */
export async function changeLanguage({ to }: LanguageChange, options?: ChangeLanguageOptions): Promise<void> {
  const language = forcedLanguage() || to;
  if (!language) return Log.warn(TAG, 'changeLanguage no change requested');

  const change = ++latestChange;
  await loadTranslation(language, options?.loadTranslationOpts);
  if (change !== latestChange) return;

  setTextLanguage(language);
  removeTranslationsExcept(language);
  mw.language.uiLanguage = language;
  publishLocale(language, directionOf(language));
  await saveLastLanguage(language).catch((error) => {
    Log.error(TAG, 'onLanguageUpdate: failed to save language to async storage:', error);
  });
}

function forcedLanguage(): string {
  return environment.getString(KnownVarsValues.Language);
}

/** As in "#/home?language=he". */
function languageOfAddress(): string {
  return getHashQueryParams().language ?? '';
}
