import { asNumber, asTimeMs, isRecord } from './wire';

// For the fields that only describe: a wrong one takes its default, because a film is better shown without its
// synopsis than not at all. What identifies an item, places it in time or costs money is read strictly, with
// `WireRecord`.

export type Fields = Readonly<Record<string, unknown>>;

const NO_FIELDS: Fields = {};

export function fieldsOf(value: unknown): Fields {
  return isRecord(value) ? value : NO_FIELDS;
}

export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

export function numberOf(value: unknown, fallback = 0): number {
  return asNumber(value) ?? fallback;
}

export function idOf(value: unknown): string {
  return typeof value === 'number' ? String(value) : textOf(value);
}

/** From a number or the leading digits of a text; else not a number. */
export function wholeNumberOf(value: unknown): number {
  return Number.parseInt(idOf(value), 10);
}

export function dateOf(value: unknown): Date | undefined {
  const timeMs = asTimeMs(value);
  return timeMs === undefined ? undefined : new Date(timeMs);
}

export function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((item) => typeof item === 'string') : [];
}

/** A single record counts as a list of one. */
export function recordsOf(value: unknown): Fields[] {
  return (Array.isArray(value) ? value : [value]).filter(isRecord);
}
