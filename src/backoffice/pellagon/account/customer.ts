import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import type { CustomerData } from '../../../model/account/customer';
import { ProfileType } from '../../../model/account/profile';
import type { PellagonAdapter } from '../PellagonAdapter';
import { QdxFeature } from '../protocol/vocabulary';
import { fetchRecordingAccount } from '../recordings/account';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';
import { LOCAL_MAIN_PROFILE } from './profiles';

const PATIENCE_MS = 1.5 * SECOND_MS;

const NO_MAIN_PROFILE = 'Could not find main profile!';

export async function getCustomer(adapter: PellagonAdapter): Promise<CustomerData> {
  const signIn = requirePellagonSignIn();
  // The account has no room for this device yet. The registration that follows says so.
  if (!signIn.isFullyLoggedIn()) return { profiles: [LOCAL_MAIN_PROFILE], mainProfile: LOCAL_MAIN_PROFILE };
  const [profiles, recordings] = await Promise.all([adapter.getProfiles(), describeRecordings(adapter)]);
  const mainProfile = profiles.find(({ type }) => type === ProfileType.Main);
  if (!mainProfile) {
    Log.error('PellagonAdapter', NO_MAIN_PROFILE);
    throw new MWError(MWErrorType.LoginError, NO_MAIN_PROFILE);
  }
  return {
    externalId: signIn.getIdentity().id,
    profiles,
    mainProfile,
    defaultProfileId: mainProfile.id,
    ...recordings,
  };
}

/** Nobody is kept waiting because the recordings are out of reach. */
async function describeRecordings(adapter: PellagonAdapter): Promise<Partial<CustomerData>> {
  if (!adapter.entitlements.hasFeature(QdxFeature.NetworkRecordings)) return {};
  try {
    return (await waitAtMost(PATIENCE_MS, fetchRecordingAccount(adapter))) ?? {};
  } catch (error) {
    Log.warn('PellagonAdapter', 'The recording account can not be read', error);
    return {};
  }
}
