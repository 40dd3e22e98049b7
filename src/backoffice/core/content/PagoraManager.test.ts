import { describe, expect, test, vi } from 'vitest';
import { getHomePageLink, Menu } from '../../../cms/Menu';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { PagoraManager } from './PagoraManager';

/** A client whose service answers every request with this, or fails with it. */
function clientOf(answer: unknown) {
  return new PagoraManager({ sendRequest: async () => (answer instanceof Error ? Promise.reject(answer) : answer) });
}

describe('the remote feature definition', () => {
  test.each([
    { text: '', sections: {} },
    { text: '{"UI":{"a":"","b":[],"c":{"d":null,"e":[""]}}}', sections: {} },
    { text: '{"UI":{"a":false,"b":0,"c":" "}}', sections: { UI: { a: false, b: 0, c: ' ' } } },
    { text: '{"UI":{"list":["a","","c"]}}', sections: { UI: { list: ['a', undefined, 'c'] } } },
    { text: '{"DemoFeatures":{"a":1},"UI":{"DemoFeatures":1}}', sections: { UI: { DemoFeatures: 1 } } },
    { text: '{"__proto__":{"a":1},"UI":{"__proto__":{"a":1},"constructor":{"a":1}}}', sections: {} },
  ])('$text leaves $sections', async ({ text, sections }) => {
    const cleaned = await clientOf({ configuration: text }).getConfig('1');
    expect(cleaned).toEqual(sections);
    expect(Object.keys(cleaned)).toEqual(Object.keys(sections));
  });

  test.each([
    { answer: new MWError(MWErrorType.NetworkNoConnection), type: MWErrorType.NetworkNoConnection },
    { answer: new MWError(MWErrorType.HttpNotFound), type: MWErrorType.RemoteZvfdNotFound },
    { answer: new MWError(MWErrorType.HttpTimeout), type: MWErrorType.RemoteZvfdUnknownError },
    { answer: { configuration: '{broken' }, type: MWErrorType.RemoteZvfdUnknownError },
    { answer: { configuration: '[1]' }, type: MWErrorType.RemoteZvfdUnknownError },
  ])('$answer fails with $type', async ({ answer, type }) => {
    await expect(clientOf(answer).getConfig('1')).rejects.toMatchObject({ type });
  });
});

test.each([
  { answer: new MWError(MWErrorType.HttpNotFound), type: MWErrorType.CMSStylingNotFound },
  { answer: { brand: 'blue', version: '5', revision: 7 }, type: MWErrorType.BOBadResponse },
])('a styling answered with $answer fails with $type', async ({ answer, type }) => {
  await expect(clientOf(answer).getStyling('blue', '5')).rejects.toMatchObject({ type });
});

test('one unreadable language does not lose the translations of the others', async () => {
  const translations = await clientOf({ en: { 'common.ok': 'Fine' }, he: 'broken' }).getTranslations('1');
  expect([...translations]).toEqual([['en', { common: { ok: 'Fine' } }]]);
});

const homeItem = (action: object, ...tags: string[]) => ({
  images: [],
  items: [{ slug: 'start', items: [], images: [], tags: ['screen:home:extra', ...tags], actions: [action] }],
});

test.each([
  { menu: homeItem({ dataType: 'PAGE', data: 'front' }), slug: 'front' },
  { menu: homeItem({ dataType: 'CUSTOM', tags: ['foo:bar', 'menu-slug:', 'page-slug:offers'] }), slug: 'offers' },
  { menu: { slug: 'without-items' }, slug: 'zorvan-home-page' },
  { menu: new MWError(MWErrorType.HttpTimeout), slug: 'zorvan-home-page' },
])('main menu %# leads to the home page $slug', async ({ menu, slug }) => {
  bindFakeMiddleware({
    configuration: { mainMenuSlug: 'main' },
    language: { uiLanguage: 'en' },
    customer: { currentProfile: null },
  });
  expect(getHomePageLink(await clientOf(menu).getMainMenu()).slug).toBe(slug);
});

test('an operator without a menu of its own has the built-in one, in the language of the moment', async () => {
  bindFakeMiddleware({ configuration: { mainMenuSlug: '' } });
  expect((await clientOf({}).getMainMenu(Menu.empty)).items).not.toEqual([]);
});

test('an avatar without id or address is left out of a list, and is an error alone', async () => {
  const avatars = await clientOf([{ id: 17, url: 'a' }, { id: 0, url: 'b' }, { id: 'c' }, null]).getAvatars();
  expect(avatars).toEqual([{ id: '17', url: 'a', isDefault: false }]);
  await expect(clientOf({ id: 'c' }).getAvatarById('c')).rejects.toMatchObject({ type: MWErrorType.ParsingError });
});

test('a consent of an unknown type is mandatory, and a failure gives none', async () => {
  bindFakeMiddleware({ language: { uiLanguage: 'en' } });
  const answer = { a: { name: 'a', version: 1, type: 'optional' }, b: { name: 'b', version: 1, type: 'odd' } };
  expect(await clientOf(answer).getConsentList()).toMatchObject([{ type: 'OPTIONAL' }, { type: 'MANDATORY' }]);
  expect(await clientOf(new Error('down')).getConsentList()).toEqual([]);
});

test('a brand name cannot lead to another path', async () => {
  const sendRequest = vi.fn().mockResolvedValue({ brand: 'a', version: 5, revision: 1, colorSchema: {} });
  const client = new PagoraManager({ sendRequest });
  await expect(client.getStyling('..', '5')).rejects.toMatchObject({ type: MWErrorType.InvalidParameter });
  await client.getStyling('../a?b', '5');
  expect(sendRequest.mock.calls).toMatchObject([[{ query: 'brands/..%2Fa%3Fb/5' }]]);
});
