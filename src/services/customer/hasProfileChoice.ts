import { mw } from '../../core/mw';

/** An account may have several profiles from elsewhere, and this device must not stay with one of them. */
export function hasProfileChoice(): boolean {
  return mw.configuration.profilesEnabled || mw.customer.profiles.length > 1;
}
