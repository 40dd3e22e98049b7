import { expect, it } from 'vitest';
import { changeCase } from './changeCase';
import { PostProcessors } from './PostProcessors';

it.each([
  ['el', PostProcessors.Capitalize, 'άκυρο', 'Άκυρο'],
  ['el', PostProcessors.ToUpperCase, 'άκυρο', 'ΑΚΥΡΟ'],
  ['tr', PostProcessors.Capitalize, 'iptal', 'İptal'],
])('in "%s", %s makes "%s" "%s"', (language, change, text, changed) => {
  expect(changeCase(text, change, language)).toBe(changed);
});
