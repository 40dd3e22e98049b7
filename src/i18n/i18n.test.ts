import { expect, test } from 'vitest';
import { addBundle } from './bundles';
import type { TextValues } from './i18n';
import { getFixedT, setTextLanguage, t } from './i18n';
import { directionOf } from './languageRules';
import { Namespaces } from './Namespaces';
import type { TextKey } from './textKeys';

const english = {
  season: 'Season {{number}}',
  days_one: 'a day',
  days_other: '{{count}} days',
  left_zero: 'none left',
  left_other: '{{count}} left',
  empty: '',
  ping: 'ping $t(pong)',
  pong: 'pong $t(ping)',
};
const hebrew = { season: 'עונה {{number}}', days_one: 'יום', days_two: 'יומיים', days_other: '{{count}} ימים' };
addBundle('en', Namespaces.Translation, english);
addBundle('he', Namespaces.Translation, hebrew);

test.each<[string, string, TextValues, string]>([
  ['en', 'days', { count: 1 }, 'a day'],
  ['en', 'days', { count: 0 }, '0 days'],
  ['en', 'left', { count: 0 }, 'none left'],
  ['en', 'season', { count: 2, number: 3 }, 'Season 3'],
  ['he', 'days', { count: 2 }, 'יומיים'],
  ['he', 'days', { count: 20 }, '20 ימים'],
  ['he-IL', 'days', { count: 1 }, 'יום'],
  ['he', 'left', { count: 3 }, '3 left'],
  ['en', 'empty', {}, ''],
  ['en', 'no.such.key', { count: 1 }, 'no.such.key'],
  ['en', 'season.length', {}, 'season.length'],
  ['en', 'ping', {}, 'ping pong '],
])('in %s, %s with %j is "%s"', (language, key, values, text) => {
  setTextLanguage(language);
  expect(t(key as TextKey, values)).toBe(text);
});

test.each<[string, TextValues, string]>([
  ['{{a}}, {{ a }}, {{- b}}', { a: 0, b: '<&>' }, '0, 0, <&>'],
  ['{{a}} {{b}}', { a: undefined }, '{{a}} {{b}}'],
  ['{{a}} {{b}}', { a: '{{b}} $& $t(season)', b: 1 }, '{{b}} $& $t(season) 1'],
  ['($t(season)) $t(days)', { number: 2, count: 1 }, '(Season 2) a day'],
  ['$t(season, {{number}})', { number: 2 }, 'Season 2'],
  ['$t(days, {"count": {{length}} })', { length: 1, count: 5 }, 'a day'],
  ["$t(days, {'count': 4})", {}, '4 days'],
  ['$t(season, {"number": "1 (new)"})', {}, 'Season 1 (new)'],
  ['$t({{unit}})', { unit: 'days', count: 3 }, '3 days'],
  ['$t(no.such.key)', {}, 'no.such.key'],
])('"%s" with %j is "%s"', (written, values, text) => {
  addBundle('en', Namespaces.Translation, { written });
  setTextLanguage('en');
  expect(t('written' as TextKey, values)).toBe(text);
});

test("a reference is in the language of its text, not in the interface's", () => {
  addBundle('he', Namespaces.Translation, { written: '$t(season)' });
  setTextLanguage('en');
  expect(getFixedT('he')('written' as TextKey, { number: 2 })).toBe('עונה 2');
});

test('knows the languages that are written from the right', () => {
  const languages = ['en', 'he', 'ar-EG', 'arn', 'az-Arab', 'fa', 'fr'];
  expect(languages.filter((language) => directionOf(language) === 'rtl')).toEqual(['he', 'ar-EG', 'az-Arab', 'fa']);
});
