import { expect, test } from 'vitest';
import { isRecord } from '../../core/wire';
import { availableLanguages } from '../translationLoader';
import { texts as english } from './en';
import { loadEveryText } from './furtherLanguages';
import { texts as hebrew } from './he';

const PLURAL_FORM = /_(one|two|few|many|other)$/;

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
    const texts = findPlaceholders(language === 'he' ? hebrew : await loadEveryText(language));
    const differing = [...texts].filter(
      ([key, names]) => names !== (expected.get(key) ?? expected.get(key.replace(PLURAL_FORM, '_other'))),
    );
    expect(differing).toEqual([]);
  },
);
