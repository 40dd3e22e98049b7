import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { readRecord } from '../../../core/wire';
import type { ConsentInfo, CustomerData } from '../../../model/account/customer';
import { ConsentSlug } from '../../../model/account/customer';
import { ProfileType } from '../../../model/account/profile';
import { adapterContext } from '../../core/AdapterContext';
import { boProxy } from '../../core/boProxy';
import { handleGetConsentError } from '../errors/customerErrors';
import { consentFromJson, consentsFromJson } from '../mappers/ConsentMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const TAG = 'Vrx8Account';
const NO_MAIN_PROFILE = 'Could not find main profile!';

/** The back office keeps no record of the customer: its main profile stands for it. */
export async function getCustomer(adapter: Vrx8CatalogAdapter): Promise<CustomerData> {
  const profiles = await adapter.getProfiles();
  const mainProfile = profiles.find((profile) => profile.type === ProfileType.Main);
  if (!mainProfile) {
    Log.error(TAG, NO_MAIN_PROFILE);
    throw new MWError(MWErrorType.LoginError, NO_MAIN_PROFILE);
  }
  const { enabledEULA } = adapterContext.settings;
  const agreement = enabledEULA ? await getConsent(adapter, ConsentSlug.ZorvanEula, mainProfile.id) : undefined;
  return {
    externalId: boProxy.sso.getIdentity().id,
    profiles,
    mainProfile,
    defaultProfileId: mainProfile.id,
    acceptedEULAVersion: agreement?.accepted ? agreement.version : undefined,
    // Without it, each start would store the accepted version anew, perhaps over a newer one from another device.
    consentsInfo: agreement && [agreement],
  };
}

export async function getConsentInfoList({ vrx8Requester }: Vrx8CatalogAdapter): Promise<ConsentInfo[]> {
  if (adapterContext.viewer.isGuest) return [];
  const request = Vrx8Api.getConsentInfoList(getMainProfileId());
  return vrx8Requester.sendRequest(request).then(consentsFromJson, (error) => {
    // Of an account that has never answered any.
    if (isErrorOfType(error, MWErrorType.HttpNotFound)) return [];
    throw error;
  });
}

function getConsent({ vrx8Requester }: Vrx8CatalogAdapter, name: string, profileId: string): Promise<ConsentInfo> {
  return vrx8Requester.sendRequest(Vrx8Api.getConsentInfoList(profileId)).then(
    (json) => consentFromJson(name, readRecord(json, 'consents').fields[name]),
    (error) => handleGetConsentError(name, error),
  );
}

/** The account's consents are kept with its main profile. */
export function getMainProfileId(): string {
  const { mainProfileId } = adapterContext.viewer;
  if (mainProfileId === undefined) throw new MWError(MWErrorType.ProfileNotFound, 'Main profile is missing');
  return mainProfileId;
}
