import { getBareUrl, getHashQuery } from '../core/url';
import { isAnyBrowser } from './flags';

function getHash(): string {
  return isAnyBrowser && typeof location !== 'undefined' ? location.hash : '';
}

/** The query of that route. Its values are still encoded, since they may go into another address. */
export function getHashQueryParams(): Readonly<Record<string, string>> {
  const pairs = getHashQuery(getHash()).split('&').filter(Boolean);
  return Object.fromEntries(pairs.map((pair) => pair.split('=')).map(([name, ...value]) => [name, value.join('=')]));
}

/** Takes that route and its query out of the address, and leaves the browser's history as it is. */
export function clearHash(): void {
  if (getHash()) history.replaceState(history.state, '', location.href.replace(/#.*/, ''));
}

/** Without a query or a route. Empty outside a browser. */
export function getPageAddress(): string {
  return isAnyBrowser && typeof location !== 'undefined' ? getBareUrl(location.href) : '';
}
