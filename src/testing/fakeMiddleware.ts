import type { MW } from '../app/MW';
import { bindMiddleware } from '../core/mw';

/** Binds `mw` to only the members that a test needs; reading any other one fails loudly as `undefined`. */
export function bindFakeMiddleware(members: { readonly [Name in keyof MW]?: Partial<MW[Name]> }): void {
  bindMiddleware(members as MW);
}
