import { fieldsOf } from '../../../core/lenient';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { PinState } from '../../../model/account/profile';
import type { Settings } from './profileMapper';
import { ATTRIBUTE_NAMES, isStoredInExtraDetails, profileFromJson } from './profileMapper';

export type ProfileChanges = Partial<ProfileProperties & Pick<ProfileData, 'avatarId'>>;
export type ProfileJson = ReturnType<typeof profileToJson>;

/** For an update, which always carries the whole profile. */
export function profileToJson(profile: ProfileData) {
  return {
    name: profile.name,
    avatarUri: profile.avatarUri,
    avatarId: profile.avatarId || undefined,
    requiresPin: profile.pinState === PinState.ProfilePinRequired,
    attributes: extraDetailsFromProfileProperties(profile),
  };
}

/** Of the limits, each change names only those that it sets. */
export function joinChanges<Before extends ProfileChanges>(before: Before, changes: ProfileChanges): Before {
  const pcRatings = changes.pcRatings && { ...before.pcRatings, ...changes.pcRatings };
  return { ...before, ...changes, ...(pcRatings && { pcRatings }) };
}

/** Also keeps the attributes that only newer versions know. */
export function changedProfileToJson(stored: unknown, changes: ProfileChanges): ProfileJson {
  const profile = joinChanges(profileFromJson(stored), changes);
  const attributes = { ...fieldsOf(fieldsOf(stored).attributes) };
  for (const property of Object.keys(changes).filter(isStoredInExtraDetails)) {
    delete attributes[ATTRIBUTE_NAMES[property]];
  }
  // Limits that don't change stay as they are stored, or one that can't be read here would be lost.
  const pcRatings = changes.pcRatings && profile.pcRatings;
  return {
    ...profileToJson(profile),
    attributes: { ...attributes, ...extraDetailsFromProfileProperties({ ...profile, pcRatings }) },
  };
}

/** The whole `attributes` of an update: the back office forgets what is left out. */
export function extraDetailsFromProfileProperties(properties: Partial<Settings>): Record<string, unknown> {
  const attributes: Record<string, unknown> = {};
  for (const property of Object.keys(ATTRIBUTE_NAMES).filter(isStoredInExtraDetails)) {
    const value = properties[property];
    const isSet = typeof value === 'number' ? value > 0 : value !== undefined && value !== '';
    if (isSet) attributes[ATTRIBUTE_NAMES[property]] = value;
  }
  return attributes;
}
