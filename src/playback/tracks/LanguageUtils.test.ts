import { expect, it } from 'vitest';
import { captureLog } from '../../testing/captureLog';
import { twoLetterCodes } from './isoLanguages';
import { areLanguagesEqual, getLanguageDictionaryKey, getLanguageTestID } from './LanguageUtils';

it.each([
  ['eng', 'en-GB', true],
  ['por-BR', 'PT', true],
  ['fre', 'fra', true],
  ['und', undefined, true],
  ['auto', '', true],
  ['AUTO', '', false],
  ['off', 'und', false],
  ['eng', 'heb', false],
])('"%s" and "%s" are one language: %s', (first, second, isEqual) => {
  expect(areLanguagesEqual(first, second)).toBe(isEqual);
});

it.each([
  ['eng', 'languages.en', 'en'],
  ['UND', 'settings.originalLanguage', 'originallanguage'],
  ['Off', 'settings.noSubtitles', 'nosubtitles'],
  ['teletext', 'settings.teletext', 'teletext'],
])('labels "%s" by %s', (code, key, testId) => {
  expect([getLanguageDictionaryKey(code), getLanguageTestID(code)]).toEqual([key, testId]);
});

it('keeps a code that it does not know, and says so', () => {
  const log = captureLog();
  expect(['QAA', 'qaa-GB'].map(getLanguageDictionaryKey)).toEqual(['languages.qaa', 'languages.qaa-gb']);
  expect(log()).toContain('Failed to convert language code qaa to ISO 639-1 format');
});

it('converts all codes as the locale data of the engine does', () => {
  const canonical = (code: string) => Intl.getCanonicalLocales(code)[0];
  const differing = [...twoLetterCodes].filter(([long, short]) => canonical(long) !== canonical(short));
  // It folds the first and the last into other languages, and doesn't know the one between.
  expect(differing.map(String)).toEqual(['bih,bh', 'rcf,rc', 'twi,tw']);
  expect(twoLetterCodes.size).toBe(205);
});
