import { useTranslation } from '../../../i18n/useTranslation';
import { nameLanguage } from '../../../i18n/wording/nameLanguage';
import { useAsyncRequest } from '../hooks/useAsyncRequest';

/** Names the languages of tracks and settings. The rare ones follow when their table has come. */
export function useLanguageNames(): (code: string) => string {
  const locale = useTranslation();
  const { data } = useAsyncRequest(() => import('../../../i18n/resources/languageNames'));
  return (code) => nameLanguage(code, locale, data?.languageNames);
}
