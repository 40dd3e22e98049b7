import { expect, test, vi } from 'vitest';
import { addBundle } from '../../../i18n/bundles';
import { Namespaces } from '../../../i18n/Namespaces';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { bindServices } from '../../../testing/serviceStage';
import { calculateAdvisoriesText } from './advisories';
import { isExtendedRatingIconVisible, isRatingIconVisible } from './ratingVisibility';

const ratingOf = (advisories: string[], authority = 'DJCTQ') => ({
  authority,
  value: '14',
  minimumAge: 14,
  advisories,
});

const texts = { en: { a: 'en-a', b: 'en-b', c: 'en-c', d: 'en-d' }, he: { a: 'he-a', h: 'he-h' } };
addBundle('en', Namespaces.Translation, { advisories: { djctq: texts.en } });
/** At first the content service is out of reach. */
const getBOTranslations = vi
  .fn()
  .mockResolvedValueOnce(new Map())
  .mockResolvedValue(new Map(Object.entries(texts).map(([language, djctq]) => [language, { advisories: { djctq } }])));

test.each([
  { when: 'no language is named', line: 'en-a, en-b' },
  { when: 'those of the prescribed language are out of reach', languages: ['he'], line: 'en-a, en-b' },
  { when: 'the first prescribed language lacks a text', languages: ['xx', 'he', 'en'], line: 'he-a, en-b, he-h' },
  { when: 'the authority is spelt otherwise', languages: ['he'], authority: 'djctq', line: 'en-a, en-b' },
  { when: 'the system has its own language', own: 'he', line: 'he-a, he-h' },
  { when: 'the interface comes first', own: 'he', inUi: true, line: 'en-a, en-b, he-h' },
  { when: "the system's language isn't shipped", own: 'xx', line: '' },
  { when: 'there are too many', codes: ['x', 'd', 'c', 'b', 'a'], line: 'en-d, en-c, en-b' },
])('the advisories are "$line" when $when', async ({ languages, authority, own, inUi, codes, line }) => {
  const parentalControlGeoRestrictions = { enabled: true, localAuthorities: [{ authority: 'DJCTQ', languages }] };
  bindServices({ configuration: { parentalControlGeoRestrictions }, cms: { getBOTranslations } });
  const system = new PCRatingConfiguration({ advisoriesLanguageDefault: own, displayAdvisoriesInUiLanguage: inUi });
  expect(await calculateAdvisoriesText(ratingOf(codes ?? ['a', 'b', 'h'], authority), system)).toBe(line);
});

test('the badge needs its authority and a rating system, and the extended one its switch', () => {
  const ratingConfiguration = new PCRatingConfiguration({});
  expect(isRatingIconVisible({ rating: ratingOf([]), ratingConfiguration })).toBe(true);
  expect(isRatingIconVisible({ rating: ratingOf([]) })).toBe(false);
  expect(isRatingIconVisible({ rating: ratingOf([], 'other'), ratingConfiguration })).toBe(false);
  expect(isExtendedRatingIconVisible({ rating: ratingOf([]), ratingConfiguration })).toBe(false);
});
