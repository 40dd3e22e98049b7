import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import type { ProfileData } from '../../../model/account/profile';
import { ProfileType } from '../../../model/account/profile';
import { profilesFromJson, profileToJson } from '../../core/profiles/profileMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { QdxCustomDataKey } from '../protocol/vocabulary';
import { fetchCustomData, storeCustomData } from './customData';

/** Of an account for which none is stored yet, or of which nothing may be asked. The first edit stores it. */
export const LOCAL_MAIN_PROFILE: ProfileData = { id: 'main', name: '', type: ProfileType.Main };

export async function getProfiles({ commands }: PellagonAdapter): Promise<ProfileData[]> {
  const stored = await fetchCustomData(commands, QdxCustomDataKey.Profiles);
  if (stored === undefined) return [LOCAL_MAIN_PROFILE];
  const profiles = profilesFromJson(Array.isArray(stored) ? stored.map(withCommonNames) : stored);
  if (profiles.length > 0) return profiles;
  throw new MWError(MWErrorType.ImproperConfiguration, 'None of the stored profiles can be read');
}

/** The service puts it in the place of the one with its id. */
export function storeProfile({ commands }: PellagonAdapter, profile: ProfileData): Promise<unknown> {
  const { attributes, ...json } = profileToJson(profile);
  const { IsChildProfile, ...others } = attributes;
  const entry = {
    id: profile.id,
    main: profile.type === ProfileType.Main,
    username: '',
    ...json,
    attributes: { ...others, IsPCEnabled: IsChildProfile },
  };
  return storeCustomData(commands, { [QdxCustomDataKey.Profiles]: [entry] });
}

/** One setting goes by another name here than with the other back offices. */
function withCommonNames(entry: unknown): Fields {
  const { attributes, ...others } = fieldsOf(entry);
  const settings = fieldsOf(attributes);
  return { ...others, attributes: { ...settings, IsChildProfile: settings.IsPCEnabled } };
}
