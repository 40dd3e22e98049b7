import { mw } from '../../core/mw';

/** A guest has a session too, but no account. */
export function isCustomerSignedIn(): boolean {
  return mw.bo.isLoggedIn && !mw.customer.isAnonymous;
}
