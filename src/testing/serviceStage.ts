import type { MW } from '../app/MW';
import { EventEmitter } from '../core/EventEmitter';
import { bindMiddleware } from '../core/mw';

/** A service that has only these members, and whose events the test sends. */
export function serviceWith<Members extends object>(members: Members) {
  return Object.assign(new EventEmitter<Record<string, unknown[]>>(), members);
}

/** For hooks that follow the middleware: binds `mw` to an emitter with only these members. */
export function bindServices(members: { readonly [Name in keyof MW]?: unknown }): void {
  bindMiddleware(serviceWith({ modulesEmitter: new EventEmitter(), ...members }) as unknown as MW);
}
