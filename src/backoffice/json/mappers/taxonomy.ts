import { fieldsOf, textOf } from '../../../core/lenient';
import type { Tag } from '../../../model/media/metadata';
import { Genre } from '../../../model/media/metadata';

/** From a record with `genres`, ordered by name. */
export function genresFromJson(json: unknown): Genre[] {
  return termsFromJson(fieldsOf(json).genres)
    .map(({ code, name }) => new Genre(code, name))
    .sort((a, b) => a.name.toLowerCase().localeCompare(b.name.toLowerCase()));
}

/** From a record with `tags`. */
export function tagsFromJson(json: unknown): Tag[] {
  return termsFromJson(fieldsOf(json).tags);
}

function termsFromJson(json: unknown): Tag[] {
  return Object.entries(fieldsOf(json))
    .map(([code, name]) => ({ code, name: textOf(name) }))
    .filter((term) => term.name);
}
