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

/** A record that stands in a text, such as `{"MPAA":"PG"}`. Nothing where the text has none. */
export function idsInJson(name: string, text: string): Record<string, string> | undefined {
  if (!text) return undefined;
  try {
    return Object.fromEntries(Object.entries(fieldsOf(JSON.parse(text))).map(([key, value]) => [key, idOf(value)]));
  } catch (error) {
    Log.warn('QuorinMapper', `${name} is no proper JSON`, error);
    return undefined;
  }
}
