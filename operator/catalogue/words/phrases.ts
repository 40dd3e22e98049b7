import type { Text } from '../../language';
import { text } from '../../language';

/** Reads a table with one "English | Hebrew" on each line. */
export function phrases(table: string): Text[] {
  return table.trim().split('\n').map(phrase);
}

export function phrase(line: string): Text {
  const [en, he] = line.split('|').map((cell) => cell.trim());
  if (!en || !he) throw new SyntaxError(`Expected "English | Hebrew": ${line}`);
  return text(en, he);
}
