/*
 * Builds checks for parsed JSON out of small functions that combine. Each check takes a value and
 * its path, returns nothing if the value is right, and otherwise throws a refusal with the path in
 * front. Wrappers such as `optional`, `listOf` and `fields` pass the path down and extend it, so a
 * message can point to `items[2].name`. The first problem found ends the check.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Refusal } from '../server/jsonReply';
import { isRecord } from '../server/request';

/** Throws a refusal that names the field. */
export type Check = (value: unknown, path: string) => void;

/** A field that the client may send and that has no check does not compile. */
export type Checks<Sent> = { readonly [Name in keyof Required<Sent>]: Check };

export const one =
  (what: string, isRight: (value: unknown) => boolean): Check =>
  (value, path) => {
    if (!isRight(value)) throw refuse(path, `expected ${what}`);
  };

export const text = one('a text', (value) => typeof value === 'string');
export const name = one('a text that is not empty', (value) => typeof value === 'string' && value !== '');
export const number = one('a number', Number.isFinite);
export const whole = one('a whole number', Number.isSafeInteger);
export const length = one('a whole number from 0', (value) => Number.isSafeInteger(value) && Number(value) >= 0);
/**
 * The round trip demands the exact form: `2031-03-04T20:01:00Z` is refused, because it comes back
 * with `.000Z`. An invalid date has to be ruled out first, as toISOString throws on it.
 */
export const moment = one(
  'a time in UTC with milliseconds',
  (value) => typeof value === 'string' && !Number.isNaN(Date.parse(value)) && new Date(value).toISOString() === value,
);
export const nothing = one('null', (value) => value === null);
export const record = one('a record', isRecord);
export const timezone = one('the name of a time zone', isTimezone);

export function member(...vocabularies: readonly object[]): Check {
  const known = vocabularies.flatMap((vocabulary) => Object.values(vocabulary));
  return one(`one of ${known.join(', ')}`, (value) => known.includes(value));
}

/**
 * Only a field that is absent or undefined may skip the check; null still goes through it.
 */
export const optional =
  (check: Check): Check =>
  (value, path) =>
    value === undefined || check(value, path);

export const orNull =
  (check: Check): Check =>
  (value, path) =>
    value === null || check(value, path);

export const listOf =
  (check: Check): Check =>
  (value, path) => {
    if (!Array.isArray(value) || value.length === 0) throw refuse(path, 'expected a list that is not empty');
    for (const [index, item] of value.entries()) check(item, `${path}[${index}]`);
  };

export function fields<Sent>(checks: Checks<Sent>): Check {
  const known = new Map<string, Check>(Object.entries(checks));
  return (value, path) => {
    if (!isRecord(value)) throw refuse(path || 'the package', 'expected a record');
    const pathOf = (field: string) => (path ? `${path}.${field}` : field);
    // Unknown fields are refused before any value is looked at.
    for (const field of Object.keys(value)) if (!known.has(field)) throw refuse(pathOf(field), 'is not known');
    // Goes through the agreed fields, not those that were sent, so a missing one reaches its check
    // as undefined and fails unless it is optional.
    for (const [field, check] of known) check(value[field], pathOf(field));
  };
}

function isTimezone(value: unknown): boolean {
  try {
    // The constructor throws for a zone it does not know. The type is tested first, because
    // undefined would stand for the default zone and pass.
    return typeof value === 'string' && Boolean(new Intl.DateTimeFormat('en', { timeZone: value }));
  } catch {
    return false;
  }
}

function refuse(path: string, problem: string): Refusal {
  return new Refusal(HttpStatus.BadRequest, `${path}: ${problem}`);
}
