import { withoutRegion } from '../../../i18n/languageRules';
import { useTranslation } from '../../../i18n/useTranslation';
import { nameLanguage } from '../../../i18n/wording/nameLanguage';
import { useAsyncRequest } from '../hooks/useAsyncRequest';

/** Names the languages of tracks and settings. The rare ones follow when their table has come. */
export function useLanguageNames(): (code: string) => string {
  const locale = useTranslation();
  const { data: table } = useAsyncRequest(async () => {
    const { loadLanguageNames } = await import('../../../i18n/resources/languageNames');
    return loadLanguageNames(withoutRegion(locale.language));
  }, [locale.language]);
  return (code) => nameLanguage(code, locale, table);
}
