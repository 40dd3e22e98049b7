export type QueryValue = string | number | boolean | null | undefined;

/** A list repeats its name for each value. */
export type QueryParams = Readonly<Record<string, QueryValue | readonly QueryValue[]>>;

/** Encodes names and values, and leaves out what has no value. */
export function appendOptionsToUrl(url: string, options: QueryParams = {}): string {
  const pairs: string[] = [];
  for (const [name, option] of Object.entries(options)) {
    for (const value of Array.isArray(option) ? option : [option]) {
      if (value != null) pairs.push(`${encodeURIComponent(name)}=${encodeURIComponent(value)}`);
    }
  }
  if (pairs.length === 0) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}`;
}

export function removeTrailingSlash(text: string): string {
  return text.endsWith('/') ? text.slice(0, -1) : text;
}
