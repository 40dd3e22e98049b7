import { forEachInSlices } from './slices';

/** Up to here a text is parsed within one slice, also by a slow processor. */
const LONGEST_WHOLE_TEXT = 200_000;

const codeOf = (character: string) => character.charCodeAt(0);
const QUOTE = codeOf('"');
const BACKSLASH = codeOf('\\');
const COMMA = codeOf(',');
const OPEN_LIST = codeOf('[');
const CLOSE_LIST = codeOf(']');
const OPEN_RECORD = codeOf('{');
const CLOSE_RECORD = codeOf('}');

/** Like `JSON.parse`, but a long list is parsed item by item: a chunk of the guide would take several frames. */
export async function parseJsonInSlices(text: string): Promise<unknown> {
  if (text.length <= LONGEST_WHOLE_TEXT || !/^\s*\[\s*[^\s\]]/.test(text)) return JSON.parse(text);
  const items: unknown[] = [];
  await forEachInSlices(splitList(text), (item) => items.push(JSON.parse(item)));
  return items;
}

/** Only finds where the items end. Whether they are well formed is for `JSON.parse` to say. */
function* splitList(text: string): Generator<string> {
  let end = text.indexOf('[');
  do {
    const start = end + 1;
    end = findEndOfItem(text, start);
    yield text.slice(start, end);
  } while (text.charCodeAt(end) === COMMA);
  if (text.slice(end).trim() !== ']') throw new SyntaxError('The list does not end where the text does');
}

function findEndOfItem(text: string, start: number): number {
  let depth = 0;
  for (let index = start; index < text.length; index++) {
    const code = text.charCodeAt(index);
    if (code === QUOTE) index = findClosingQuote(text, index);
    else if (code === OPEN_LIST || code === OPEN_RECORD) depth++;
    else if (code === CLOSE_LIST || code === CLOSE_RECORD) depth--;
    if (depth < 0 || (depth === 0 && code === COMMA)) return index;
  }
  return text.length;
}

function findClosingQuote(text: string, opening: number): number {
  for (let index = text.indexOf('"', opening + 1); index >= 0; index = text.indexOf('"', index + 1)) {
    let backslashes = 0;
    while (text.charCodeAt(index - backslashes - 1) === BACKSLASH) backslashes++;
    if (backslashes % 2 === 0) return index;
  }
  return text.length;
}
