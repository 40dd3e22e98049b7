import { bindMiddleware, mw } from '../core/mw';
import { bindModelContext } from '../model/ModelContext';
import { MW } from './MW';

/** Builds the middleware and makes it known, to the services as `mw` and to the records as their context. */
export function createMiddleware(): void {
  bindMiddleware(new MW());
  bindModelContext({
    get currentProfile() {
      return mw.customer.currentProfile ?? undefined;
    },
    get configuration() {
      return mw.configuration;
    },
    get catalog() {
      return mw.catalog;
    },
    nowMs: () => Date.now(),
  });
}
