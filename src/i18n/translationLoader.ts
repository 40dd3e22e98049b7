import { CMS_PATIENCE_MS } from '../cms/patience';
import type { Translations } from '../cms/Translations';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { waitAtMost } from '../core/timers';
import { fallbackLanguage, getI18n } from './i18n';
import { getLocale, publishLocale } from './locale';
import { Namespaces } from './Namespaces';
import type { Translation } from './textKeys';

const TAG = 'i18n';

/** Names the set of keys that this build has, so that the content service can answer the wording for it. */
export const translationsVersion = '1';

const lazyTranslationLoaders = new Map<string, () => Promise<{ texts: Translation }>>([
  ['en', () => import('./resources/en')],
  ['he', () => import('./resources/he')],
]);

export interface LoadTranslationOptions {
  /** Also when the language is loaded already. */
  readonly force?: boolean;
  /** Without asking the content service. */
  readonly onlyLocalResources?: boolean;
}

let latestLoad: { readonly language: string; readonly done: Promise<void> } | undefined;

/** Never fails: English stands in for texts that are not shipped or don't arrive. */
export function loadTranslation(language: string, options: LoadTranslationOptions = {}): Promise<void> {
  if (latestLoad?.language === language && !options.force) return latestLoad.done;
  const done = loadResource(language, options).catch(async (error) => {
    Log.error(TAG, 'Error while loading translation resources', language, error);
    if (latestLoad?.done === done) latestLoad = undefined;
    await loadFallbackTranslation();
  });
  latestLoad = { language, done };
  return done;
}

/** Every shipped language has every key, so English is fetched only where there is nothing else to show. */
export async function loadFallbackTranslation(): Promise<void> {
  if (getI18n().hasResourceBundle(fallbackLanguage, Namespaces.Translation)) return;
  try {
    await loadResource(fallbackLanguage, { onlyLocalResources: true });
  } catch (error) {
    Log.error(TAG, 'Error while loading translation resources', fallbackLanguage, error);
  }
}

export function removeTranslationsExcept(language: string): void {
  for (const other of lazyTranslationLoaders.keys()) {
    if (other !== language && other !== fallbackLanguage) getI18n().removeResourceBundle(other, Namespaces.Translation);
  }
}

async function loadResource(language: string, { onlyLocalResources }: LoadTranslationOptions): Promise<void> {
  const loadShipped = lazyTranslationLoaders.get(language);
  if (!loadShipped) throw new Error(`Unknown language "${language}"`);

  const fromCms = onlyLocalResources ? undefined : mw.cms.getTranslations();
  const [{ texts }, inTime] = await Promise.all([loadShipped(), fromCms && waitAtMost(CMS_PATIENCE_MS, fromCms)]);
  getI18n().addResourceBundle(language, Namespaces.Translation, texts);

  if (inTime) mergeCmsTexts(language, inTime);
  else void fromCms?.then((late) => mergeLateCmsTexts(language, late));
}

function mergeCmsTexts(language: string, translations: Translations): void {
  const texts = translations.get(language);
  if (texts) getI18n().addResourceBundle(language, Namespaces.Translation, texts, true, true);
}

function mergeLateCmsTexts(language: string, translations: Translations): void {
  if (latestLoad?.language !== language || !translations.has(language)) return;
  mergeCmsTexts(language, translations);
  const shown = getLocale();
  if (shown.language === language) publishLocale(language, shown.direction);
}
