import type { i18n as Library } from 'i18next';
import { createInstance } from 'i18next';
import { changeCase } from './changeCase';
import { Namespaces } from './Namespaces';
import type { PostProcessors } from './PostProcessors';
import type { TextKey } from './textKeys';

export const fallbackLanguage = 'en';

/** Fills the placeholders of a text; `count` also chooses its plural form. */
export interface TextValues {
  readonly count?: number;
  readonly postProcess?: PostProcessors;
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
export const t: Translate = (key, values) => translate(getI18n().language, Namespaces.Translation, key, values);

/** For texts in another language, after `loadResourceBundleForLanguage`. The first namespace that has the key wins. */
export function getFixedT(language: string, ns: Namespaces | Namespaces[] = Namespaces.Translation): Translate {
  return (key, values) => translate(language, ns, key, values);
}

function translate(lng: string, ns: Namespaces | Namespaces[], key: string, values: TextValues = {}): string {
  const i18n = getI18n();
  const { count, postProcess } = values;
  // Engines disagree on which plural forms a language has, and one that isn't written must not turn into English.
  const isWritten = count === undefined || i18n.exists(key, { count, ns, lngs: [lng] });
  const text = i18n.t(isWritten ? key : [`${key}_other`, key], { count, lng, ns, replace: values });
  return postProcess ? changeCase(text, postProcess, lng) : text;
}
