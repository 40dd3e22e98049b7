import type { Fields } from '../../../core/lenient';
import { fieldsOf, textOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import type { Tag } from '../../../model/media/metadata';
import { Genre } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import { SharedValues } from '../../core/SharedValues';

const genreLists = new SharedValues<readonly Genre[]>();

/** From a record that has `genres`. Ordered by name. */
export function genresFromJson(json: unknown): readonly Genre[] {
  const { genres } = fieldsOf(json);
  if (!isRecord(genres)) return NONE;
  return genreLists.get(JSON.stringify(genres), () => mapTerms(genres, createGenre).sort(byName));
}

/** From a record that has `tags`. */
export function tagsFromJson(json: unknown): readonly Tag[] {
  const { tags } = fieldsOf(json);
  return isRecord(tags) ? mapTerms(tags, (code, name) => ({ code, name })) : NONE;
}

function mapTerms<Term>(namesByCode: Fields, create: (code: string, name: string) => Term): Term[] {
  const terms: Term[] = [];
  for (const code of Object.keys(namesByCode)) {
    const name = textOf(namesByCode[code]);
    if (name) terms.push(create(code, name));
  }
  return terms;
}

function createGenre(code: string, name: string): Genre {
  return new Genre(code, name);
}

function byName(a: Genre, b: Genre): number {
  return a.name.toLowerCase().localeCompare(b.name.toLowerCase());
}
