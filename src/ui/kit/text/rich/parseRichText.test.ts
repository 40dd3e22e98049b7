import { expect, it } from 'vitest';
import { parseRichText } from './parseRichText';

const linesOf = (html: string) => parseRichText(html).map(({ spans }) => spans.map(({ text }) => text).join(''));
const labelsOf = (html: string) => parseRichText(html).map(({ row }) => row?.label);
const listOf = (...indents: string[]) =>
  `<ol>${indents.map((indent) => `<li class="${indent && `x ql-indent-${indent}`}">item</li>`).join('\n')}</ol>`;

it.each([
  [listOf('', '', '1', '1', '') + listOf(''), ['1.', '2.', '2.1.', '2.2.', '3.', '1.']],
  [listOf('', '1', '', '1'), ['1.', '1.1.', '2.', '2.1.']],
  [listOf('deep', '-3', '2'), ['1.', '2.', '2..1.']],
  [listOf('4000000000'), [`${'.'.repeat(16)}1.`]],
  ['<ol><li>a<ul><li>b</ul><li>c</ol>', ['1.', undefined, '2.']],
])('numbers the items by their place and level (%#)', (html, labels) => {
  expect(labelsOf(html)).toEqual(labels);
});

it.each([
  ['<p>a  b</p>\n<p><br></p><p></p>c<br>d', ['a  b', '\n', 'c\nd']],
  ['<p class="ql-white-space-normal"> a \n <b> b</b> <i class="ql-white-space-pre">c  d</i></p>', ['a b c  d']],
  ['<p>1 &lt; 2 &amp;&nbsp;<blink>so</blink><p>open <b>ended', ['1 < 2 &\u00a0so', 'open ended']],
  ['a<script>alert("<p>")</script><style>p{}</style><svg><p>x</p></svg><!-- c -->b', ['ab']],
  ['</p></b></ol><constructor>a</constructor><p class="', ['a']],
  [`${'<div><b>'.repeat(5000)}deep`, ['deep']],
])('keeps the readable text (%#)', (html, lines) => {
  expect(linesOf(html)).toEqual(lines);
});

it('hands emphasis and alignment down, and no attribute but the address of a link', () => {
  const html =
    '<div class="ql-align-center" style="position:fixed"><h2 onclick="x()"><img src=x onerror="x()">' +
    '<u href="no"><a href=" https://a.example/?b&amp;c" target="_top">a</a></u>b</h2></div>';
  expect(parseRichText(html)).toEqual([
    {
      tag: 'h2',
      alignment: 'center',
      spans: [{ text: 'a', isUnderlined: true, href: 'https://a.example/?b&c' }, { text: 'b' }],
    },
  ]);
});

it.each([
  'javascript:x()',
  ' JaVaScRiPt:x()',
  'java&Tab;script:x()',
  '&#106;avascript&colon;x()',
  '&#1;javascript:x()',
  'data:text/html,x',
  'intent://x',
  '//a.example',
])('leaves only the words of a link to %s', (address) => {
  expect(parseRichText(`<a href="${address}">a</a>`)[0]?.spans).toEqual([{ text: 'a' }]);
});

it('keeps a link with entities in one piece', () => {
  const [paragraph] = parseRichText('<a href="mailto:a@b.example">Q&nbsp;&amp;&nbsp;A</a>');
  expect(paragraph?.spans).toEqual([{ text: 'Q\u00a0&\u00a0A', href: 'mailto:a@b.example' }]);
});
