import { getLanguageDictionaryKey } from '../../playback/tracks/LanguageUtils';
import { changeCase } from '../changeCase';
import { hasText, translateOnlyInto } from '../i18n';
import type { Locale } from '../locale';
import { PostProcessors } from '../PostProcessors';
import type { LanguageNames } from '../resources/languageNames';

/**
 * As the viewer reads it: in the operator's words, in the engine's, or from the table. A code that none of them knows
 * stays as it is.
 */
export function nameLanguage(code: string, { language, t }: Locale, table?: LanguageNames): string {
  const key = getLanguageDictionaryKey(code);
  const [family, label = ''] = key.split('.');
  if (family === 'settings' && hasText(key)) return t(key);
  const ownName = translateOnlyInto(language, key);
  if (ownName !== key) return ownName;
  const name = nameByEngine(label, language) ?? table?.get(label);
  return name ? changeCase(name, PostProcessors.Capitalize, language) : code;
}

function nameByEngine(code: string, language: string): string | undefined {
  // The engine's "pt" is Brazil's, and the texts are Portugal's.
  const reader = language === 'pt' ? 'pt-PT' : language;
  try {
    return new Intl.DisplayNames([reader], { type: 'language', fallback: 'none' }).of(code);
  } catch {
    // An old engine, or a code that is malformed.
    return undefined;
  }
}
