/*
 * Keeps small texts in the page's cookies, percent-encoded, for a year. Setting and removing go
 * through the same writer and differ only in value and lifetime.
 */
import { DAY_MS, SECOND_MS } from '../../core/time';
import type { CookieJar } from '../storage';

/**
 * In seconds, as max-age expects: 365 days give 31,536,000.
 */
const LIFETIME_SECONDS = (365 * DAY_MS) / SECOND_MS;

function write(name: string, value: string, domain: string, lifetimeSeconds: number): void {
  const parts = [`${name}=${encodeURIComponent(value)}`, `max-age=${lifetimeSeconds}`, 'path=/', 'samesite=lax'];
  if (domain) parts.push(`domain=${domain}`);
  if (location.protocol === 'https:') parts.push('secure');
  // biome-ignore lint/suspicious/noDocumentCookie: the televisions have no cookie store
  document.cookie = parts.join('; ');
}

export const browserCookies: CookieJar = {
  get(name) {
    // The equals sign belongs to the prefix, or a search for "id" would also find "id2=5".
    const cookie = document.cookie.split('; ').find((candidate) => candidate.startsWith(`${name}=`));
    const value = cookie?.slice(name.length + 1);
    try {
      return value && decodeURIComponent(value);
    } catch {
      // The operator's portal writes these cookies too, and need not encode them.
      return value;
    }
  },
  set: (name, value, domain) => write(name, value, domain, LIFETIME_SECONDS),
  // A max-age of 0 expires the cookie at once, provided the domain is the one it was set with.
  remove: (name, domain) => write(name, '', domain, 0),
};
