/*
 * Checks the language of the first requests and the wording that is handed on, against a fake
 * platform, middleware and back office.
 */
import { expect, test } from 'vitest';
import { saveLastLanguage } from '../i18n/lastLanguage';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { bindFakeAdapters } from '../testing/fakeAdapters';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { CmsLanguages } from './CmsLanguages';

// A saved language wins even in an outage, then comes the back office's default, and failing both
// the middleware keeps its 'en'.
test.each([
  { saved: 'fr', isDown: true, language: 'fr' },
  { saved: '', isDown: false, language: 'he' },
  { saved: '', isDown: true, language: 'en' },
])('asks in $language at first (saved: $saved, outage: $isDown)', async ({ saved, isDown, language }) => {
  // Kept in a variable because `initializeI18N` writes into it, and the expectation reads it back.
  const current = { uiLanguage: 'en' };
  bindFakePlatform();
  bindFakeMiddleware({ language: current });
  bindFakeAdapters({
    getDefaultUILanguage: () => (isDown ? Promise.reject(new Error('Down')) : Promise.resolve('he')),
  });
  await saveLastLanguage(saved);
  await new CmsLanguages().initializeI18N();
  expect(current.uiLanguage).toBe(language);
});

test('gives the wording of the languages on offer, and none without a version', async () => {
  bindFakeMiddleware({ configuration: { uiLanguages: ['en'] } });
  bindFakeAdapters({ getTranslations: async () => new Map(['de', 'en'].map((language) => [language, {}])) });
  const cms = new CmsLanguages();
  // The adapter does have wording here: the missing version alone empties the answer.
  expect((await cms.getTranslations()).size).toBe(0);

  cms.setSupportedTranslationsVersion('1');
  expect([...(await cms.getTranslations()).keys()]).toEqual(['en']);
});
