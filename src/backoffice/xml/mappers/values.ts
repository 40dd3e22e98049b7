import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf } from '../../../core/lenient';
import { Log } from '../../../core/log';

// Answers that come as XML have only texts.

export function flagOf(value: unknown): boolean | undefined {
  return value == null || value === '' ? undefined : `${value}`.toLowerCase() === 'true';
}

export function amountOf(value: unknown): number | undefined {
  const text = idOf(value).trim();
  const amount = Number(text);
  return text && !Number.isNaN(amount) ? amount : undefined;
}

/** One that stands in a text, such as `{"MPAA":"PG"}`. Nothing where the text has none. */
export function recordInJson(name: string, text: string): Fields | undefined {
  if (!text) return undefined;
  try {
    return fieldsOf(JSON.parse(text));
  } catch (error) {
    Log.warn('QuorinMapper', `${name} is no proper JSON`, error);
    return undefined;
  }
}
