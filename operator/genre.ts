/**
 * Lists the genres once, as literals, so that the type below follows each change here.
 */
export const GENRES = [
  'action',
  'animation',
  'comedy',
  'crime',
  'documentary',
  'drama',
  'family',
  'fantasy',
  'food',
  'history',
  'music',
  'nature',
  'news',
  'romance',
  'scienceFiction',
  'sport',
  'thriller',
  'travel',
] as const;

export type Genre = (typeof GENRES)[number];
