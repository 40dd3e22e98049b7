import { useSyncExternalStore } from 'react';
import type { Locale } from './locale';
import { getLocale, onLocaleChange } from './locale';

/** Renders anew when the language, its direction or its texts change. */
export function useTranslation(): Locale {
  return useSyncExternalStore(onLocaleChange, getLocale);
}
