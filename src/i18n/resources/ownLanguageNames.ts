import type { LanguageNames } from './languageNames';

/** What the languages of the interface call themselves, for engines from before 2020. */
export const ownLanguageNames: LanguageNames = new Map([
  ['de', 'Deutsch'],
  ['el', 'Ελληνικά'],
  ['en', 'English'],
  ['es', 'Español'],
  ['fr', 'Français'],
  ['he', 'עברית'],
  ['it', 'Italiano'],
  ['nl', 'Nederlands'],
  ['pt', 'Português'],
  ['ru', 'Русский'],
]);
