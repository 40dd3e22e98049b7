/*
 * Checks what the `CMS` service makes of welcome, feedback, text and login pages. `serviceOf`
 * sends the given components through the real `pageFromJson` and replaces only `getPage`, so
 * parsing and reading are tested together without a request.
 */
import { expect, test, vi } from 'vitest';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { CMS } from './CMS';
import { pageFromJson } from './pageFromJson';

const textBox = { type: 'text-box', dataSource: { type: 'content', references: ['Text'] } };
/**
 * The empty source is enough for types that take everything from `data`, but it must be a record,
 * or the parser drops the component.
 */
const component = (type: string, data: object) => ({ type, data, dataSource: {} });
const welcome = component('welcome-page', { header: 'New', richTextDescription: 'Rich', qrCodeUri: 'qr' });
const legacyWelcome = component('welcome-screen', { header: 'Old', description: 'Plain' });
const feedback = (...feedbackReasons: object[]) => component('feedback-page', { feedbackReasons });

/** A service whose every page has these components; without any, the request fails. */
function serviceOf(components?: object[], placeholder = 'main', slug = 'page') {
  // One slug configures all three pages, so the same service can be asked for any of them, and an
  // empty slug leaves all three unconfigured.
  bindFakeMiddleware({ configuration: { welcomePage: slug, loginSlug: slug, customerFeedbackSlug: slug } });
  const cms = new CMS();
  const page = components && pageFromJson({ slug, components: components.map((item) => ({ ...item, placeholder })) });
  vi.spyOn(cms, 'getPage').mockImplementation(async () => page ?? Promise.reject(new Error('down')));
  return cms;
}

// The older page comes first in both lists, so the newer one wins by its type and not by its
// place. In the second list, the text box supplies the rich text that the older page lacks.
test.each([
  [[legacyWelcome, welcome], { header: 'New', link: 'qr', showSignUpSignInButton: true }],
  [[legacyWelcome, textBox], { header: 'Old', description: 'Plain', richTextDescription: 'Text' }],
])('welcome page %# reads as %j, also without a placeholder', async (components, expected) => {
  expect(await serviceOf(components, '').getWelcomePage()).toMatchObject(expected);
});

// Reasons outrank a text even when the text comes first. An empty list of reasons falls back to
// the text, and a failed request reads like a page with nothing on it.
test.each([
  [[textBox, feedback({ name: 'Slow' })], { type: 'Reasons', reasons: [{ name: 'Slow' }] }],
  [[feedback(), textBox], { type: 'Message', message: 'Text' }],
  [[], { type: 'None' }],
  [undefined, { type: 'None' }],
])('feedback page %# reads as %j', async (components, expected) => {
  expect(await serviceOf(components).getFeedbackDefinition()).toMatchObject(expected);
});

test('a text counts only in a named placeholder', async () => {
  expect(await serviceOf([textBox]).getTextPageDefinition('terms')).toBe('Text');
  expect(await serviceOf([textBox], '').getTextPageDefinition('terms')).toBeNull();
});

test('a login page without pictures has an empty list', async () => {
  expect(await serviceOf([component('external-login', {})]).getExternalLoginPage()).toMatchObject({ images: [] });
});

test('a page that is not configured is not asked for', async () => {
  const cms = serviceOf([welcome], 'main', '');
  // The text page gets an empty slug as its argument, the other two from the configuration. A
  // request by any of the three fails the test.
  await Promise.all([cms.getWelcomePage(), cms.getFeedbackDefinition(), cms.getTextPageDefinition('')]);
  expect(cms.getPage).not.toHaveBeenCalled();
});
