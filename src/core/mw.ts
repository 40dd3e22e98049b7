import type { MW } from '../app/MW';

/** Read it at each use and keep none of its services: signing out replaces them, and nobody calls a kept one. */
export let mw: MW;

export function bindMiddleware(middleware: MW): void {
  mw = middleware;
}
