import { getLocale } from './locale';

const LEFT_TO_RIGHT_EMBEDDING = '\u202A';
const RIGHT_TO_LEFT_EMBEDDING = '\u202B';
const POP_DIRECTION = '\u202C';
const FIRST_STRONG_ISOLATE = '\u2068';
const POP_ISOLATE = '\u2069';

/** Reads left to right in a line of either direction, as times, codes and addresses must. */
export function addForceLTRUnicode(text: string): string {
  return LEFT_TO_RIGHT_EMBEDDING + text + POP_DIRECTION;
}

/** Runs in the direction of its own letters, and has no say in the order of what stands beside it. */
export function isolateDirection(text: string): string {
  return FIRST_STRONG_ISOLATE + text + POP_ISOLATE;
}

export function isDirectionIsolated(text: string): boolean {
  return text.startsWith(FIRST_STRONG_ISOLATE);
}

/** Is laid out in a right-to-left interface's direction, also when it begins with a Latin word. */
export function addDirectionalUnicode(text: string): string {
  return getLocale().isRtl ? RIGHT_TO_LEFT_EMBEDDING + text + POP_DIRECTION : text;
}
