import type { i18n as Library } from 'i18next';
import { createInstance } from 'i18next';
import type { TextKey } from './textKeys';

export const fallbackLanguage = 'en';

/** Fills the placeholders of a text; `count` also chooses its plural form. */
export interface TextValues {
  readonly count?: number;
  readonly [placeholder: string]: string | number | undefined;
}

export type Translate = (key: TextKey, values?: TextValues) => string;

let library: Library | undefined;

export function getI18n(): Library {
  if (!library) {
    library = createInstance();
    void library.init({
      lng: fallbackLanguage,
      fallbackLng: fallbackLanguage,
      resources: {},
      initAsync: false,
      // Texts go to React, which escapes them itself.
      interpolation: { escapeValue: false },
    });
  }
  return library;
}

/** For a key that is made from outside data. The content service may supply keys that this build doesn't have. */
export function hasText(key: string): key is TextKey {
  return getI18n().exists(key);
}

/** The text in the language of this moment. A component takes it from `useTranslation`, to follow changes. */
export const t: Translate = (key, values) => {
  const i18n = getI18n();
  const count = values?.count;
  // Engines disagree on which plural forms a language has, and one that isn't written must not turn into English.
  const isWritten = count === undefined || i18n.exists(key, { count, lngs: [i18n.language] });
  return i18n.t(isWritten ? key : [`${key}_other`, key], { count, replace: values });
};
