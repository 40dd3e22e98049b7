/*
 * Pins down how texts are split into tags and how a value is looked up by the beginning of its
 * key, fallbacks included.
 */
import { expect, it } from 'vitest';
import { findTagValueAsBoolean, findTagValueAsNumber, findTagValueAsString, tagsFromJson } from './tags';

it('splits a tag at its last colon', () => {
  expect(tagsFromJson(['row:size:3', 'bare'])).toEqual([{ key: 'row:size', value: '3' }, { key: 'bare' }]);
});

// The fourth case shows that the search ends at the first key that fits: "limit:" has no value,
// and "limit:9" is not tried.
it.each([
  { texts: ['other:1', 'limit-tv:2.5rem', 'limit:9'], text: '2.5rem', number: 2.5, flag: false },
  { texts: ['limit:TRUE'], text: 'TRUE', number: -1, flag: true },
  { texts: ['limit:0'], text: '0', number: 0, flag: false },
  { texts: ['limit:', 'limit:9'], text: 'none', number: -1, flag: false },
  { texts: ['no-limit:true'], text: 'none', number: -1, flag: false },
])('reads the first tag that begins with the name in $texts', ({ texts, text, number, flag }) => {
  const tags = tagsFromJson(texts);
  expect(findTagValueAsString(tags, 'limit', 'none')).toBe(text);
  expect(findTagValueAsNumber(tags, 'limit', -1)).toBe(number);
  expect(findTagValueAsBoolean(tags, 'limit')).toBe(flag);
});
