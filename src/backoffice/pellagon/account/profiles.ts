import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { readList } from '../../../core/wire';
import type { ProfileData } from '../../../model/account/profile';
import { ProfileType } from '../../../model/account/profile';
import { profilesFromJson, profileToJson } from '../../core/profiles/profileMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { QdxCustomDataKey } from '../protocol/vocabulary';
import { fetchCustomData, storeCustomData } from './customData';

/** Of an account for which it isn't stored yet, or of which nothing may be asked. The first edit stores it. */
export const LOCAL_MAIN_PROFILE: ProfileData = { id: 'main', name: '', type: ProfileType.Main };

/** Another one may have been stored before the main one ever was. */
export async function getProfiles({ commands }: PellagonAdapter): Promise<ProfileData[]> {
  const stored = readList((await fetchCustomData(commands, QdxCustomDataKey.Profiles)) ?? [], 'profiles');
  const profiles = profilesFromJson(stored.map(withCommonNames));
  if (stored.length > 0 && profiles.length === 0) {
    throw new MWError(MWErrorType.ImproperConfiguration, 'None of the stored profiles can be read');
  }
  return profiles.some(({ type }) => type === ProfileType.Main) ? profiles : [LOCAL_MAIN_PROFILE, ...profiles];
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
