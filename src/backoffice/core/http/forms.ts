import type { QueryValue } from '../../../core/url';

type Fields = Readonly<Record<string, QueryValue>>;

/** "a=1&b=2". The keys are never encoded, and an absent value is written as an empty one. */
export function objectToParams(fields: Fields, encode = (value: string) => value): string {
  return Object.entries(fields)
    .map(([key, value]) => `${key}=${encode(`${value ?? ''}`)}`)
    .join('&');
}

/** The body of a form-urlencoded request. */
export function objectToRequestParams(fields: Fields): string {
  return objectToParams(fields, encodeURIComponent);
}
