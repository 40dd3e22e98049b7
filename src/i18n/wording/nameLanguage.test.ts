import { afterEach, expect, test, vi } from 'vitest';
import { twoLetterCodes } from '../../playback/tracks/isoLanguages';
import { addBundle } from '../bundles';
import { t } from '../i18n';
import { Namespaces } from '../Namespaces';
import { languageNames } from '../resources/languageNames';
import { nameLanguage } from './nameLanguage';

const nameIn = (language: string, code: string) =>
  nameLanguage(code, { language, direction: 'ltr', isRtl: false, t }, languageNames);

afterEach(() => void vi.unstubAllGlobals());

test.each([
  { language: 'en', code: 'ita', name: 'Italian' },
  { language: 'he', code: 'jpn', name: 'יפנית' },
  { language: 'en', code: 'pt-BR', name: 'Portuguese' },
  { language: 'en', code: 'qaa', name: 'qaa' },
  { language: 'en', code: "director's cut", name: "director's cut" },
])('in $language "$code" is $name, on new engines and on old ones', ({ language, code, name }) => {
  expect(nameIn(language, code)).toBe(name);
  vi.stubGlobal('Intl', Object.create(Intl, { DisplayNames: { value: undefined } }));
  expect(nameIn(language, code)).toBe(name);
});

test("an operator's name comes first, and a label is a text like any other", () => {
  addBundle('en', Namespaces.Translation, { languages: { it: 'Tuscan' }, settings: { noSubtitles: 'None' } });
  expect(['ita', 'off'].map((code) => nameIn('en', code))).toEqual(['Tuscan', 'None']);
  expect(nameIn('fr', 'ita')).toBe('Italien');
});

test('the table knows every language of the standard', () => {
  // The one that is missing stands for a dialect that has no code of its own.
  const codes = [...new Set(twoLetterCodes.values())].filter((code) => code !== 'rc').sort();
  for (const names of languageNames.values()) {
    expect([...names.keys()]).toEqual(codes);
    expect([...names.values()].every(Boolean)).toBe(true);
  }
});
