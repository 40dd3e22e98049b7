import { getLocale } from './locale';

const LEFT_TO_RIGHT_EMBEDDING = '\u202A';
const RIGHT_TO_LEFT_EMBEDDING = '\u202B';
const POP_DIRECTION = '\u202C';
const FIRST_STRONG_ISOLATE = '\u2068';
const POP_ISOLATE = '\u2069';
const LEFT_TO_RIGHT_MARK = '\u200E';
const RIGHT_TO_LEFT_MARK = '\u200F';
const FIRST_LETTER = /\p{L}/u;
const RIGHT_TO_LEFT_LETTER = /[\p{Script=Hebrew}\p{Script=Arabic}]/u;

/** Reads left to right in a line of either direction, as times, codes and addresses must. */
export function addForceLTRUnicode(text: string): string {
  return LEFT_TO_RIGHT_EMBEDDING + text + POP_DIRECTION;
}

/**
 * Runs in the direction of its own letters, and has no say in the order of what stands beside it. Before Chromium 77 an
 * isolate alone shows "2026" as "6202" in a right-to-left line, so the direction is named within it. The mark in front
 * parts it from the one before, and gives a line that begins with it the interface's direction.
 */
export function isolateDirection(text: string): string {
  const isRtlText = RIGHT_TO_LEFT_LETTER.test(FIRST_LETTER.exec(text)?.[0] ?? '');
  const embedding = isRtlText ? RIGHT_TO_LEFT_EMBEDDING : LEFT_TO_RIGHT_EMBEDDING;
  const mark = getLocale().isRtl ? RIGHT_TO_LEFT_MARK : LEFT_TO_RIGHT_MARK;
  return mark + FIRST_STRONG_ISOLATE + embedding + text + POP_DIRECTION + POP_ISOLATE;
}

export function isDirectionIsolated(text: string): boolean {
  return text.startsWith(FIRST_STRONG_ISOLATE, 1);
}

/** Is laid out in a right-to-left interface's direction, also when it begins with a Latin word. */
export function addDirectionalUnicode(text: string): string {
  return getLocale().isRtl ? RIGHT_TO_LEFT_EMBEDDING + text + POP_DIRECTION : text;
}
