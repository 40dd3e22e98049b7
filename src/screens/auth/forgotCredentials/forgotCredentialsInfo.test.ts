/*
 * Builds pages from JSON, reads the help from them and compares the spans that parseRichText makes
 * of the message. The cases thus pin down what a reader gets to see, not the exact HTML.
 */
import { expect, it } from 'vitest';
import { pageFromJson } from '../../../cms/pageFromJson';
import { parseRichText } from '../../../ui/kit/text/rich/parseRichText';
import { readForgotCredentialsInfo } from './forgotCredentialsInfo';

/**
 * The own fields of a component override the common ones, so its data source is of type 'none'
 * unless a case says otherwise.
 */
function read(...components: object[]) {
  const common = { placeholder: 'forgot-credentials', title: 'Help', data: {}, dataSource: { type: 'none' } };
  const page = pageFromJson({ slug: 'login', components: components.map((own) => ({ ...common, ...own })) });
  return page && readForgotCredentialsInfo(page);
}

it.each([
  ['a text without its tags', { type: 'content', data: '<b>Call</b> us' }, [{ text: 'Call us' }]],
  [
    'an address as a link, whatever stands in it',
    { type: 'content', data: '1 < 2', extraData: 'https://a.b/?q="><b>&c' },
    [{ text: '1 < 2' }, { text: 'https://a.b/?q="><b>&c', href: 'https://a.b/?q="><b>&c' }],
  ],
  [
    'a script as mere text',
    { type: 'content', data: 'See', extraData: 'javascript:x()' },
    [{ text: 'See' }, { text: 'javascript:x()' }],
  ],
  [
    'rich text',
    { type: 'text-box', data: {}, dataSource: { type: 'content', references: ['<b>Call</b>'] } },
    [{ text: 'Call', isBold: true }],
  ],
])('shows %s', (_, component, spans) => {
  // A component without content stands first, so each case also shows that the search goes past
  // it.
  const info = read({ type: 'external-login' }, component);
  expect(info?.title).toBe('Help');
  expect(parseRichText(info?.message ?? '').flatMap((paragraph) => paragraph.spans)).toEqual(spans);
});

it('has nothing to say without such a component', () => {
  // One page has only a component without content, the other has no components at all.
  expect([read({ type: 'external-login' }), read()]).toEqual([undefined, undefined]);
});
