import { useMemo } from 'react';
import { changeCase } from './changeCase';
import { PostProcessors } from './PostProcessors';
import { useTranslation } from './useTranslation';

export interface Localized {
  toUpperCase(text: string): string;
  capitalize(text: string): string;
}

/** Changes the case of any text by the rules of the interface's language. */
export function useLocalized(): Localized {
  const { language } = useTranslation();
  return useMemo(
    () => ({
      toUpperCase: (text) => changeCase(text, PostProcessors.ToUpperCase, language),
      capitalize: (text) => changeCase(text, PostProcessors.Capitalize, language),
    }),
    [language],
  );
}
