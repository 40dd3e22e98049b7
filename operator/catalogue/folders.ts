import type { Text } from '../language';
import { text } from '../language';
import type { FilterId } from './filters';
import { FICTION_GENRES } from './words/fiction';
import { GENRE_NAMES } from './words/genreNames';

export interface Folder {
  readonly title: Text;
  readonly entries: readonly { readonly filter: FilterId; readonly title: Text }[];
}

/** By vendor and folder, as a page names one: "<vendor>:<folder>". */
export const FOLDERS: ReadonlyMap<string, Folder> = new Map([
  [
    'studio:genres',
    {
      title: text('By genre', 'לפי סוגה'),
      entries: FICTION_GENRES.map((genre) => ({ filter: `genre-${genre}` as const, title: GENRE_NAMES[genre] })),
    },
  ],
]);
