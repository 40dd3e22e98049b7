import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Translations } from '../cms/Translations';
import { createDelegatedPromise } from '../core/delegatedPromise';
import { MWErrorType } from '../core/errorTypes';
import { Namespaces } from './Namespaces';
import { PostProcessors } from './PostProcessors';

interface Device {
  stored?: string;
  preferred?: string[];
  hash?: string;
  offered?: string[];
  isConfigured?: boolean;
  getTranslations?: () => Promise<Translations>;
}

/** Fresh modules, as after a launch: the language is state of the whole run. */
async function launch({
  stored,
  preferred = [],
  hash = '',
  offered = ['en', 'he'],
  isConfigured = true,
  getTranslations,
}: Device = {}) {
  vi.resetModules();
  vi.stubGlobal('location', { hash });
  await import('../testing/setup');
  const { storage, device } = (await import('../platform/fake/fakePlatform')).bindFakePlatform();
  vi.spyOn(device, 'getPreferredLanguages').mockReturnValue(preferred);
  if (stored) await storage.setItem('Customer-uiLanguage', stored, 'persistent');
  const language = { uiLanguage: '' };
  (await import('../testing/fakeMiddleware')).bindFakeMiddleware({
    language,
    isConfigurationInitialized: isConfigured,
    configuration: { uiLanguages: offered, defaultUILanguage: 'he' },
    cms: { getTranslations: getTranslations ?? (async () => new Map()) },
  });
  const { getLocale } = await import('./locale');
  const state = async () => ({
    shown: getLocale().language,
    direction: getLocale().direction,
    text: getLocale().t('common.cancel'),
    requested: language.uiLanguage,
    stored: await storage.getItem('Customer-uiLanguage'),
  });
  return {
    ...(await import('./uiLanguage')),
    ...(await import('./i18n')),
    ...(await import('./bundles')),
    ...(await import('./translationLoader')),
    getLocale,
    state,
  };
}

const english = { shown: 'en', direction: 'ltr', text: 'Cancel', requested: 'en', stored: 'en' };
const hebrew = { shown: 'he', direction: 'rtl', text: 'ביטול', requested: 'he', stored: 'he' };
const wording = (cancel: string): Translations => new Map([['en', { common: { cancel } }]]);

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  { what: "the operator's default", device: { preferred: ['fr'] }, expected: hebrew },
  { what: "the device's language", device: { preferred: ['fr', 'en'] }, expected: english },
  { what: 'the stored language', device: { stored: 'he', preferred: ['en'] }, expected: hebrew },
  { what: "the address's language", device: { stored: 'he', hash: '#/home?a=1&language=en' }, expected: english },
  {
    what: 'the next choice when the stored one is no longer offered',
    device: { stored: 'he', preferred: ['en'], offered: ['en'] },
    expected: english,
  },
  {
    what: "the stored language when the operator's offer could not be loaded",
    device: { stored: 'he', preferred: ['en'], offered: ['en'], isConfigured: false },
    expected: hebrew,
  },
])('starts in $what', async ({ device, expected }) => {
  const app = await launch(device);
  await app.initLastLanguage();
  await app.initializeLanguage({ loadTranslationOpts: { force: true } });
  expect(await app.state()).toMatchObject(expected);
});

test("an offered language that is not shipped has the operator's texts, and English below them", async () => {
  const swedish: Translations = new Map([['sv', { common: { cancel: 'Avbryt' } }]]);
  const app = await launch({ stored: 'sv', offered: ['sv', 'he'], getTranslations: async () => swedish });
  await app.initLastLanguage();
  expect(await app.state()).toMatchObject({ shown: 'sv', text: 'Cancel' });
  await app.initializeLanguage({ loadTranslationOpts: { force: true } });
  expect([app.t('common.cancel'), app.t('common.close')]).toEqual(['Avbryt', 'Close']);

  await app.changeLanguage({ to: 'he' });
  expect(app.getFixedT('sv')('common.cancel')).toBe('Cancel');
});

test('a language of one country has the texts of the language', async () => {
  const wording: Translations = new Map([['pt', { common: { cancel: 'Desistir' } }]]);
  const app = await launch({ preferred: ['pt-BR'], offered: ['pt-BR', 'he'], getTranslations: async () => wording });
  await app.initializeLanguage();
  await app.loadAllTexts();
  expect([app.t('common.cancel'), app.t('common.close'), app.t('tags.new')]).toEqual(['Desistir', 'Fechar', 'Novo']);
  expect(await app.findLanguagesWithTexts(['pt-BR', 'ja-JP'])).toEqual(['pt-BR']);
});

test.each(['de', 'he'])("the operator's English stands in for a text that it hasn't translated (%s)", async (to) => {
  const operatorTexts: Translations = new Map([['en', { registration: { form: { city: 'City' } } }]]);
  const app = await launch({ getTranslations: async () => operatorTexts });
  await app.changeLanguage({ to });
  expect(app.t('registration.form.city' as never)).toBe('City');

  await app.loadResourceBundleForLanguage('en');
  const english = app.getFixedT('en');
  expect([english('common.cancel'), english('registration.form.city' as never)]).toEqual(['Cancel', 'City']);
});

test.each<[what: string, language: string, Translations, expected: object]>([
  [
    'a plain text in place of plural forms',
    'he',
    new Map([['he', { download: { deletePopup: { title: 'למחוק?' } } }]]),
    { 'download.deletePopup.title': 'למחוק?', 'recordings.deleteConfirmationTitle': 'למחוק 2 הקלטות?' },
  ],
  [
    'a label that reads like others',
    'en',
    new Map([['en', { common: { buy: 'Get it' } }]]),
    { 'common.buy': 'Get it', 'subscription.purchaseButton': 'Buy', 'payments.dialog.buy': 'Buy' },
  ],
  [
    'what several labels read like',
    'de',
    new Map([['de', { payments: { dialog: { buy: 'Holen' } } }]]),
    { 'common.buy': 'Holen', 'subscription.purchaseButton': 'Holen' },
  ],
  [
    'in English alone, what the language has',
    'de',
    new Map([['en', { common: { buy: 'Get it' }, download: { deletePopup: { title: 'Delete?' } } }]]),
    { 'common.buy': 'Kaufen', 'download.deletePopup.title': '2 Downloads löschen?' },
  ],
  [
    'the language of all countries',
    'pt-BR',
    new Map([['pt', { common: { buy: 'Levar' } }]]),
    { 'common.buy': 'Levar', 'subscription.purchaseButton': 'Comprar' },
  ],
])('an operator words %s (%s)', async (_what, to, operatorTexts, expected) => {
  const app = await launch({ getTranslations: async () => operatorTexts });
  await app.changeLanguage({ to });
  await app.loadAllTexts();
  const shown = Object.keys(expected).map((key) => [key, app.t(key as never, { count: 2 })]);
  expect(Object.fromEntries(shown)).toEqual(expected);
});

test('a language that lacks a text shows it in English', async () => {
  const file = './resources/ru/later';
  vi.doMock(file, () => ({ texts: { tags: { now: 'Сейчас' } } }));
  onTestFinished(() => void vi.doUnmock(file));
  const app = await launch({ stored: 'ru', offered: ['ru'] });
  await app.initLastLanguage();
  await app.loadAllTexts();
  expect([app.t('common.close'), app.t('tags.now'), app.t('tags.new')]).toEqual(['Закрыть', 'Сейчас', 'New']);
});

test('has texts before anything is known of the operator', async () => {
  const app = await launch();
  await app.initLastLanguage();
  expect(await app.state()).toMatchObject({ text: 'Cancel', stored: undefined });
});

test.each([undefined, 'he'])('does not start without any texts (stored: %s)', async (stored) => {
  for (const file of ['./resources/en/first', './resources/he/first']) {
    vi.doMock(file, () => Promise.reject(new Error('The connection dropped')));
    onTestFinished(() => void vi.doUnmock(file));
  }
  const app = await launch({ stored });
  await expect(app.initLastLanguage()).rejects.toMatchObject({ type: MWErrorType.TranslationsNotFound });
});

test('the last request wins, also when an earlier one ends later', async () => {
  const slow = createDelegatedPromise<Translations>();
  const app = await launch({ getTranslations: vi.fn(async () => wording('Cancel')).mockReturnValueOnce(slow.promise) });
  const earlier = app.changeLanguage({ to: 'he' });
  await app.changeLanguage({ to: 'en' });
  slow.delegate.resolve(new Map());
  await earlier;

  expect(await app.state()).toEqual(english);
});

test("the operator's wording replaces only its own texts, and only while the operator keeps it", async () => {
  const app = await launch({
    getTranslations: vi.fn(async (): Promise<Translations> => new Map()).mockResolvedValueOnce(wording('Stop')),
  });
  await app.changeLanguage({ to: 'en' });
  expect([app.t('common.cancel'), app.t('common.close')]).toEqual(['Stop', 'Close']);

  await app.changeLanguage({ to: 'en' }, { loadTranslationOpts: { force: true } });
  expect(app.t('common.cancel')).toBe('Cancel');
});

test('a slow content service does not hold the change, and its wording redraws the screen when it comes', async () => {
  const slow = createDelegatedPromise<Translations>();
  const app = await launch({ getTranslations: () => slow.promise });
  vi.useFakeTimers();
  const change = app.changeLanguage({ to: 'en' });
  await vi.runAllTimersAsync();
  await change;
  const before = app.getLocale();
  expect(before.t('common.cancel')).toBe('Cancel');

  slow.delegate.resolve(wording('Stop'));
  await vi.runAllTimersAsync();
  expect(app.getLocale()).not.toBe(before);
  expect(app.t('common.cancel')).toBe('Stop');
});

test("the operator's English comes late too, where it hasn't translated a text", async () => {
  const slow = createDelegatedPromise<Translations>();
  const app = await launch({ getTranslations: () => slow.promise });
  vi.useFakeTimers();
  const change = app.changeLanguage({ to: 'he' });
  await vi.runAllTimersAsync();
  await change;
  const before = app.getLocale();

  slow.delegate.resolve(new Map([['en', { registration: { form: { city: 'City' } } }]]));
  await vi.runAllTimersAsync();
  expect(app.getLocale()).not.toBe(before);
  expect(app.t('registration.form.city' as never)).toBe('City');
});

test('the texts of later screens come when they are wanted, below the wording of the operator', async () => {
  const operatorTexts: Translations = new Map([['en', { payments: { buyWithPrice: '{{price}}!' } }]]);
  const app = await launch({ getTranslations: async () => operatorTexts });
  await app.changeLanguage({ to: 'en' });
  const early = app.getLocale();
  expect(early.t('recordings.statusLabels.failed')).toBe('recordings.statusLabels.failed');

  await app.loadAllTexts();
  expect(app.getLocale()).not.toBe(early);
  expect(app.t('recordings.statusLabels.failed')).toBe('Failed');
  expect(app.t('payments.buyWithPrice', { price: 3 })).toBe('3!');
});

test('texts of later screens that did not arrive are a failure, and come at the next try', async () => {
  // Before the launch, which takes it up alone. Imports side by side would, and the later one bring it back.
  vi.doMock('./resources/en', () => Promise.reject(new Error('The connection dropped')));
  const app = await launch();
  await app.changeLanguage({ to: 'en' });
  const [early] = await Promise.allSettled([app.loadAllTexts()]);
  vi.doUnmock('./resources/en');
  expect(early.status).toBe('rejected');

  await app.loadAllTexts();
  expect(app.t('tags.now')).toBe('Now');
});

test('a plural form that a language does not write takes its general form, not the English one', async () => {
  const texts = { common: { days_one: 'יום', days_other: '{{count}} ימים' } };
  const app = await launch({ getTranslations: async () => new Map([['he', texts]]) });
  app.addBundle('en', Namespaces.Translation, { common: { days_other: '{{count}} days' } });
  await app.changeLanguage({ to: 'he' });

  expect([1, 2, 5].map((count) => app.t('common.days' as never, { count }))).toEqual(['יום', '2 ימים', '5 ימים']);
});

test('a language that is left loses its texts, unless somebody has asked for them', async () => {
  const app = await launch();
  await app.changeLanguage({ to: 'he' });
  await app.changeLanguage({ to: 'en' });
  expect(app.getFixedT('he')('common.cancel')).toBe('Cancel');

  expect(await Promise.all(['ja', 'he'].map(app.loadResourceBundleForLanguage))).toEqual([false, true]);
  expect(await app.state()).toEqual(english);
  await app.changeLanguage({ to: 'en' });
  expect(app.getFixedT('he')('common.cancel')).toBe('ביטול');
});

test("the brand's wording stands over the shipped one, and over the operator's for those who ask for it", async () => {
  const file = '../../packages/brand/brandedLocales';
  const texts = { common: { cancel: 'Never mind', close: 'Shut' }, tags: { now: 'On the air' } };
  vi.doMock(file, () => ({ brandedLocales: new Map([['en', texts]]) }));
  onTestFinished(() => void vi.doUnmock(file));
  const app = await launch({ getTranslations: async () => wording('Stop') });
  await app.changeLanguage({ to: 'en' });
  await app.loadAllTexts();

  const keys = ['common.cancel', 'common.close', 'common.delete', 'tags.now'] as const;
  expect(keys.map((key) => app.t(key))).toEqual(['Stop', 'Shut', 'Delete', 'On the air']);
  const branded = app.getFixedT('en', [Namespaces.Branded, Namespaces.Translation]);
  expect(branded('common.cancel')).toBe('Never mind');
});

test.each([
  { postProcess: PostProcessors.ToUpperCase, text: 'NOT TV: CLOSE' },
  { postProcess: PostProcessors.Capitalize, text: 'Not TV: Close' },
  { postProcess: PostProcessors.ToLowerCase, text: 'not tv: close' },
])('$postProcess changes a text with its placeholders and references', async ({ postProcess, text }) => {
  const app = await launch({ getTranslations: async () => wording('not {{what}}: $t(common.close)') });
  await app.changeLanguage({ to: 'en' });
  expect(app.t('common.cancel', { what: 'TV', postProcess })).toBe(text);
});
