import type { IncomingHttpHeaders } from 'node:http';

const LOOPBACK_NAMES = ['127.0.0.1', 'localhost', '[::1]'];

/**
 * Any page in the developer's browser can send requests to loopback, and the operator's passwords are no secret. Let
 * in, such a page could fill the operator's memory and keep its drawing threads busy.
 */
export function isFromForeignPage({ host, origin, referer, 'sec-fetch-site': site }: IncomingHttpHeaders): boolean {
  // A page can point its own name at loopback, after which the browser takes the operator for that page's server.
  if (!isLoopback(`http://${host}`)) return true;
  const page = origin ?? referer;
  // A picture's request names no origin and can be made to name no page either.
  return page === undefined ? site === 'cross-site' : !isLoopback(page);
}

export function isLoopback(url: string): boolean {
  return URL.canParse(url) && LOOPBACK_NAMES.includes(new URL(url).hostname);
}
