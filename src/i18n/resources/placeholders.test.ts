import { expect, test } from 'vitest';
import { isRecord } from '../../core/wire';
import { addBundle, merge } from '../bundles';
import { translateOnlyInto, wasTextMissed } from '../i18n';
import { Namespaces } from '../Namespaces';
import { availableLanguages } from '../translationLoader';
import { texts as english } from './en';
import { loadEveryText } from './furtherLanguages';
import { texts as hebrew } from './he';
import { sameTexts } from './sameTexts';

const PLURAL_FORM = /_(one|two|few|many|other)$/;

const loadTexts = async (language: string) =>
  ({ en: english, he: hebrew })[language] ?? (await loadEveryText(language));

/** The names in "{{ }}" of each text by its key. A plural form may say "a day" for "{{count}} days". */
function findPlaceholders(family: object, path = ''): Map<string, string> {
  const found = new Map<string, string>();
  for (const [name, text] of Object.entries(family)) {
    if (isRecord(text)) {
      for (const [key, names] of findPlaceholders(text, `${path}${name}.`)) found.set(key, names);
    } else {
      const names = new Set([...String(text).matchAll(/\{\{-?\s*(\w+)/g)].map(([, placeholder]) => placeholder));
      if (PLURAL_FORM.test(name)) names.delete('count');
      found.set(path + name, [...names].sort().join(' '));
    }
  }
  return found;
}

test.each(availableLanguages.filter((language) => language !== 'en'))(
  'a text of "%s" is filled with what the English one is',
  async (language) => {
    const expected = findPlaceholders(english);
    const texts = findPlaceholders(await loadTexts(language));
    const differing = [...texts].filter(
      ([key, names]) => names !== (expected.get(key) ?? expected.get(key.replace(PLURAL_FORM, '_other'))),
    );
    expect(differing).toEqual([]);
  },
);

test.each(availableLanguages)('a text of "%s" that refers to another one finds it', async (language) => {
  const texts = merge(await loadTexts(language), sameTexts);
  addBundle(language, Namespaces.Translation, texts);
  const misses = (key: string) => translateOnlyInto(language, key) === key || wasTextMissed();
  expect([...findPlaceholders(texts).keys()].find(misses)).toBeUndefined();
});
