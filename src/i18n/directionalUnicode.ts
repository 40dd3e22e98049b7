import { getLocale } from './locale';

const LEFT_TO_RIGHT_EMBEDDING = '\u202A';
const RIGHT_TO_LEFT_EMBEDDING = '\u202B';
const POP_DIRECTION = '\u202C';

/** Reads left to right in a line of either direction, as times, codes and addresses must. */
export function addForceLTRUnicode(text: string): string {
  return LEFT_TO_RIGHT_EMBEDDING + text + POP_DIRECTION;
}

/** Is laid out in a right-to-left interface's direction, also when it begins with a Latin word. */
export function addDirectionalUnicode(text: string): string {
  return getLocale().isRtl ? RIGHT_TO_LEFT_EMBEDDING + text + POP_DIRECTION : text;
}
