import { mw } from '../../../core/mw';
import { PinProtectionLevel } from '../../../model/account/profile';
import type { Profile } from '../../../services/profile/Profile';
import { isAdult } from '../select/profileChoices';

/** Whose PIN is asked: that of the given profile, or that of an adult's, among whom the viewer may have to choose. */
export interface PinRequest {
  readonly type: 'any' | 'adult';
  readonly profile?: Profile;
}

export function hasAccountPin(): boolean {
  return mw.configuration.pinProtectionLevel === PinProtectionLevel.Account;
}

/** Nothing while the account has no profile. */
export function requestCurrentProfile(): PinRequest | undefined {
  const profile = mw.customer.currentProfile ?? mw.customer.mainProfile;
  return profile ? { type: 'any', profile } : undefined;
}

/** For a change to the account, which is the main profile's matter. Where none is, any adult answers for it. */
export function requestOwner(): PinRequest {
  const { mainProfile } = mw.customer;
  return mainProfile ? { type: 'any', profile: mainProfile } : { type: 'adult' };
}

/** The account's PIN is the main profile's: some back offices keep one for each, and a child may have chosen theirs. */
export function requestAdultProfile(): PinRequest {
  return hasAccountPin() ? requestOwner() : { type: 'adult' };
}

/** Nobody but the viewer can say which adult is at hand. */
export function findPinOwner({ type, profile }: PinRequest, current: Profile | undefined): Profile | undefined {
  if (type === 'any') return profile;
  return current && isAdult(current) ? current : undefined;
}
