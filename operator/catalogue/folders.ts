import { unique } from '../../src/core/lists';
import type { Text } from '../language';
import { text } from '../language';
import type { Asset } from './assets';
import type { Catalogue } from './Catalogue';
import type { FilterId } from './filters';
import { findFilterContent } from './filters';
import { FICTION_GENRES } from './words/fiction';
import { GENRE_NAMES } from './words/genreNames';

export interface Folder {
  readonly title: Text;
  readonly entries: readonly { readonly filter: FilterId; readonly title: Text }[];
}

/** Whose folders are called like the filters. */
export const VENDOR = 'studio';

/** By vendor and folder, as a page names one: "<vendor>:<folder>". */
export const FOLDERS: ReadonlyMap<string, Folder> = new Map([
  [
    `${VENDOR}:genres`,
    {
      title: text('By genre', 'לפי סוגה'),
      entries: FICTION_GENRES.map((genre) => ({ filter: `genre-${genre}` as const, title: GENRE_NAMES[genre] })),
    },
  ],
]);

/** Of a filter, or of all the entries of a folder. */
export function findContent(catalogue: Catalogue, id: string, nowMs: number): readonly Asset[] | undefined {
  const folder = FOLDERS.get(id);
  if (!folder) return findFilterContent(catalogue, id, nowMs);
  return unique(folder.entries.flatMap(({ filter }) => findFilterContent(catalogue, filter, nowMs) ?? []));
}
