import { findInBundle, hasBundle } from './bundles';
import { changeCase } from './changeCase';
import type { Placeholders } from './fillText';
import { fillText } from './fillText';
import { pluralFormOf, withoutRegion } from './languageRules';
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

/** The first namespace that has a key wins, and within it the first language. */
interface Sources {
  readonly namespaces: readonly Namespaces[];
  readonly languages: readonly string[];
}

let current = sourcesOf(fallbackLanguage);
let isTextMissed = false;

/** Whether a text has been answered by its key, because it wasn't loaded yet or doesn't exist. */
export const wasTextMissed = (): boolean => isTextMissed;

/** Of `t` alone. The interface's language is changed by `changeLanguage`. */
export function setTextLanguage(language: string): void {
  current = sourcesOf(language);
}

/** For a key that is made from outside data. The content service may supply keys that this build doesn't have. */
export function hasText(key: string): key is TextKey {
  return findText(current, key) !== undefined;
}

/** The text in the language of this moment. A component takes it from `useTranslation`, to follow changes. */
export const t: Translate = (key, values) => translate(current, key, values);

/** For texts in another language, after `loadResourceBundleForLanguage`. The first namespace that has the key wins. */
export function getFixedT(language: string, ns: Namespaces | Namespaces[] = Namespaces.Translation): Translate {
  const sources = sourcesOf(language, ns);
  return (key, values) => translate(sources, key, values);
}

/** English doesn't stand in: a text that this language lacks is answered by its key. */
export function translateOnlyInto(language: string, key: string): string {
  return translate({ namespaces: [Namespaces.Translation], languages: [language] }, key);
}

function sourcesOf(language: string, ns: Namespaces | Namespaces[] = Namespaces.Translation): Sources {
  return {
    namespaces: Array.isArray(ns) ? ns : [ns],
    languages: [...new Set([language, withoutRegion(language), fallbackLanguage])],
  };
}

function translate(sources: Sources, key: string, values: TextValues = {}): string {
  const text = resolve(sources, key, values, []);
  const [language = fallbackLanguage] = sources.languages;
  return values.postProcess ? changeCase(text, values.postProcess, language) : text;
}

function resolve(sources: Sources, key: string, values: Placeholders, referrers: readonly string[]): string {
  // The operator's texts may refer to each other in a circle.
  if (referrers.includes(key)) return '';
  const text = findText(sources, key, typeof values.count === 'number' ? values.count : undefined);
  if (text === undefined) {
    isTextMissed = true;
    return key;
  }
  return fillText(text, values, (other, passed) => resolve(sources, other, passed, [...referrers, key]));
}

function findText({ namespaces, languages }: Sources, key: string, count?: number): string | undefined {
  for (const namespace of namespaces) {
    for (const language of languages) {
      if (!hasBundle(language, namespace)) continue;
      for (const suffix of suffixesFor(count, language)) {
        const text = findInBundle(language, namespace, key + suffix);
        if (text !== undefined) return text;
      }
    }
  }
}

/** Engines disagree on which plural forms a language has, and one that isn't written must not turn into English. */
function suffixesFor(count: number | undefined, language: string): string[] {
  if (count === undefined) return [''];
  const suffixes = [`_${pluralFormOf(count, language)}`, '', '_other'];
  return count === 0 ? ['_zero', ...suffixes] : suffixes;
}
