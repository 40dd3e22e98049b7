import { expect, test } from 'vitest';
import { saveLastLanguage } from '../i18n/lastLanguage';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { bindFakeAdapters } from '../testing/fakeAdapters';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { CmsLanguages } from './CmsLanguages';

test.each([
  { saved: 'fr', isDown: true, language: 'fr', offered: [] },
  { saved: '', isDown: false, language: 'he', offered: ['en', 'he'] },
  { saved: '', isDown: true, language: 'en', offered: [] },
])('asks in $language at first (saved: $saved, outage: $isDown)', async ({ saved, isDown, language, offered }) => {
  const answer = <Value>(value: Value) => (isDown ? Promise.reject(new Error('Down')) : Promise.resolve(value));
  const current = { uiLanguage: 'en' };
  bindFakePlatform();
  bindFakeMiddleware({ language: current });
  bindFakeAdapters({ getAvailableUILanguages: () => answer(['en', 'he']), getDefaultUILanguage: () => answer('he') });
  await saveLastLanguage(saved);
  const cms = new CmsLanguages();
  await cms.initializeI18N();

  expect([current.uiLanguage, cms.getUILanguages()]).toEqual([language, offered]);
});

test('gives the wording of the languages on offer, and none without a version', async () => {
  bindFakeMiddleware({ configuration: { uiLanguages: ['en'] } });
  bindFakeAdapters({ getTranslations: async () => new Map(['de', 'en'].map((language) => [language, {}])) });
  const cms = new CmsLanguages();
  expect((await cms.getTranslations()).size).toBe(0);

  cms.setSupportedTranslationsVersion('1');
  expect([...(await cms.getTranslations()).keys()]).toEqual(['en']);
});
