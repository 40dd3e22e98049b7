import { afterEach, expect, test, vi } from 'vitest';
import { twoLetterCodes } from '../../playback/tracks/isoLanguages';
import { addBundle } from '../bundles';
import { t } from '../i18n';
import { Namespaces } from '../Namespaces';
import { loadLanguageNames } from '../resources/languageNames';
import { ownLanguageNames } from '../resources/ownLanguageNames';
import { availableLanguages } from '../translationLoader';
import { nameLanguage } from './nameLanguage';

const nameIn = async (language: string, code: string) =>
  nameLanguage(code, { language, direction: 'ltr', isRtl: false, t }, await loadLanguageNames(language));

afterEach(() => void vi.unstubAllGlobals());

test.each([
  { language: 'en', code: 'ita', name: 'Italian' },
  { language: 'he', code: 'jpn', name: 'יפנית' },
  { language: 'ru', code: 'deu', name: 'Немецкий' },
  { language: 'pt', code: 'pol', name: 'Polaco' },
  { language: 'en', code: 'pt-BR', name: 'Portuguese' },
  { language: 'en', code: 'qaa', name: 'qaa' },
  { language: 'en', code: "director's cut", name: "director's cut" },
])('in $language "$code" is $name, on new engines and on old ones', async ({ language, code, name }) => {
  expect(await nameIn(language, code)).toBe(name);
  vi.stubGlobal('Intl', Object.create(Intl, { DisplayNames: { value: undefined } }));
  expect(await nameIn(language, code)).toBe(name);
});

test("an operator's name comes first, and a label is a text like any other", async () => {
  addBundle('en', Namespaces.Translation, { languages: { it: 'Tuscan' }, settings: { noSubtitles: 'None' } });
  expect([await nameIn('en', 'ita'), await nameIn('en', 'off')]).toEqual(['Tuscan', 'None']);
  expect(await nameIn('fr', 'ita')).toBe('Italien');
});

test.each(availableLanguages)('the table of "%s" knows every language of the standard', async (language) => {
  // The one that is missing stands for a dialect that has no code of its own.
  const codes = [...new Set(twoLetterCodes.values())].filter((code) => code !== 'rc').sort();
  const names = await loadLanguageNames(language);
  expect([...names.keys()]).toEqual(codes);
  expect([...names.values()].every(Boolean)).toBe(true);
  expect(ownLanguageNames.get(language)?.toLowerCase()).toBe(names.get(language)?.toLowerCase());
});
