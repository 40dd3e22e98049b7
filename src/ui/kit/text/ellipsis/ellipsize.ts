import type { TextBox, TextMeasurer } from './TextMeasurer';

export enum EllipsizeAccuracy {
  Word = 0,
  /** Cuts inside a word if enough of it remains. */
  Character = 1,
}

export interface CutRule {
  readonly accuracy?: EllipsizeAccuracy;
  /** The least number of characters of a cut word that may stay. */
  readonly wordThreshold?: number;
}

const SUFFIX = '...';
const SEPARATORS = ' .,;!?\n\t';

/** Where each word ends. */
function findWordBoundaryOffsets(text: string): number[] {
  const offsets: number[] = [];
  let isAfterSeparator = false;
  for (let offset = 0; offset < text.length; offset++) {
    const isSeparator = SEPARATORS.includes(text.charAt(offset));
    if (isSeparator && !isAfterSeparator) offsets.push(offset);
    isAfterSeparator = isSeparator;
  }
  return isAfterSeparator ? offsets : [...offsets, text.length];
}

function findEllipsizeOffset(text: string, roomEnd: number, rule: CutRule): number {
  const { accuracy = EllipsizeAccuracy.Character, wordThreshold = 2 } = rule;
  const limit = Math.max(0, roomEnd - SUFFIX.length);
  const boundary = findWordBoundaryOffsets(text)
    .filter((offset) => offset <= limit)
    .pop();
  if (boundary === undefined) return limit;
  const isStumpTooShort = limit - boundary - 1 < Math.max(1, wordThreshold);
  return accuracy === EllipsizeAccuracy.Word || isStumpTooShort ? boundary : limit;
}

/** The text's beginning and the suffix, which together end at the offset `roomEnd` or before. */
export function cutText(text: string, roomEnd: number, rule: CutRule = {}): string {
  if (text.length <= 1) return text;
  const kept = text.slice(0, findEllipsizeOffset(text, roomEnd, rule));
  // Half of a surrogate pair would be drawn as a box.
  return kept.replace(/[\uD800-\uDBFF]$/, '').trimEnd() + SUFFIX;
}

/** Cuts a text that needs more lines, assuming that the last allowed one holds as many characters as the longest. */
export async function ellipsize(measurer: TextMeasurer, box: TextBox, maxLines: number, rule?: CutRule) {
  let lineCount = 1;
  let longestLine = 0;
  let lastLineStart = 0;
  for (let index = 0; index < lineCount; index++) {
    const { start = 0, end = 0, ...whole } = await measurer.measureLine(box, index);
    lineCount = whole.lineCount;
    longestLine = Math.max(longestLine, end - start);
    if (index < maxLines) lastLineStart = start;
  }
  return lineCount > maxLines ? cutText(box.text, lastLineStart + longestLine, rule) : box.text;
}
