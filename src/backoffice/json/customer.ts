import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { ConsentInfo, CustomerData } from '../../model/account/customer';
import { ConsentSlug } from '../../model/account/customer';
import type { ProfileData } from '../../model/account/profile';
import { ProfileType } from '../../model/account/profile';
import { boProxy } from '../core/boProxy';
import { Vrx8Api } from '../core/Vrx8Api';
import type { Vrx8Requester } from '../core/Vrx8Requester';
import { consentsFromJson } from './mappers/accountMappers';

/** The back office keeps no record of the customer: its main profile stands for it. */
export async function getCustomer(requester: Vrx8Requester, profiles: readonly ProfileData[]): Promise<CustomerData> {
  const mainProfile = profiles.find((profile) => profile.type === ProfileType.Main);
  if (!mainProfile) throw new MWError(MWErrorType.LoginError, 'Could not find main profile!');
  const consents = mw.configuration.enabledEULA ? await fetchConsents(requester, mainProfile.id) : [];
  return {
    externalId: boProxy.sso.getIdentity().id,
    profiles,
    mainProfile,
    defaultProfileId: mainProfile.id,
    acceptedEULAVersion: consents.find(({ name, accepted }) => name === ConsentSlug.ZorvanEula && accepted)?.version,
  };
}

async function fetchConsents(requester: Vrx8Requester, profileId: string): Promise<ConsentInfo[]> {
  try {
    return consentsFromJson(await requester.sendRequest(Vrx8Api.getConsentInfoList(profileId)));
  } catch (error) {
    if (isErrorOfType(error, MWErrorType.HttpNotFound)) return [];
    throw error;
  }
}
