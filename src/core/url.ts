export type QueryValue = string | number | boolean | null | undefined;

/** A list repeats its name for each value. */
export type QueryParams = Readonly<Record<string, QueryValue | readonly QueryValue[]>>;

/** Encodes names and values, and leaves out what has no value. */
export function appendOptionsToUrl(url: string, options: QueryParams = {}): string {
  return appendOptions(url, options, encodeURIComponent);
}

/** For placeholders that another party fills in, and for values that are encoded already. */
export function appendOptionsToUrlWithoutEncoding(url: string, options: QueryParams = {}): string {
  return appendOptions(url, options, String);
}

function appendOptions(url: string, options: QueryParams, encode: (value: NonNullable<QueryValue>) => string): string {
  const pairs: string[] = [];
  for (const [name, option] of Object.entries(options)) {
    for (const value of Array.isArray(option) ? option : [option]) {
      if (value != null) pairs.push(`${encode(name)}=${encode(value)}`);
    }
  }
  if (pairs.length === 0) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}`;
}

export function trimUrlProtocol(url: string): string {
  return url.replace(/^[a-z][a-z\d+.-]*:\/\//i, '');
}

/** Without query and fragment, where tickets and tokens may stand. */
export function getBareUrl(url: string): string {
  return url.replace(/[?#].*/, '');
}

export function removeTrailingSlash(text: string): string {
  return text.endsWith('/') ? text.slice(0, -1) : text;
}

export function removeLeadingTrailingSlashes(text: string): string {
  return text.replace(/^\/+|\/+$/g, '');
}

export function removeHashQueryParamsFromUrl(url: string): string {
  return url.replace(/(#[^?]*)\?.*/, '$1');
}

/** What follows the "?" within the fragment, still encoded. */
export function getHashQuery(url: string): string {
  return /#[^?]*\?(.*)/.exec(url)?.[1] ?? '';
}

/** The folder of the page or service that the address names. A path that begins with "/" can follow it. */
export function getBaseUrl(url: string): string {
  return removeTrailingSlash(new URL('.', url).href);
}
