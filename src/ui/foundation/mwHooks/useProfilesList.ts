import { mw } from '../../../core/mw';
import type { Profile } from '../../../services/profile/Profile';
import { useComparedMemo } from '../hooks/useComparedMemo';
import type { CurrentProfileOptions } from './useCurrentProfile';
import { defaultProfilesEqualityComparator, profileChanges, useCurrentProfile } from './useCurrentProfile';
import { useMirror } from './useMirror';

type Profiles = readonly Profile[];

export interface ProfilesListOptions extends CurrentProfileOptions {
  readonly filterProfiles?: (profiles: Profiles) => Profiles;
}

/** The current profile first, or the main one while there is none; then the others by name. */
export function useProfilesList(options: ProfilesListOptions = {}) {
  const { filterProfiles = (all) => all, areProfilesEqual = defaultProfilesEqualityComparator } = options;
  const areEqual = (held: Profiles, next: Profiles) =>
    held.length === next.length && held.every((profile, index) => areProfilesEqual(profile, next[index] as Profile));

  const currentProfile = useCurrentProfile(options);
  const readSorted = () => sortProfiles(filterProfiles(mw.customer.profiles), currentProfile);
  const sorted = useMirror(profileChanges, readSorted, { areEqual, inputs: [currentProfile] });
  return { currentProfile, profiles: useComparedMemo(() => sorted, [sorted], areEqual) };
}

function sortProfiles(profiles: Profiles, current: Profile | undefined): Profiles {
  const firstId = (current ?? profiles.find(({ isMain }) => isMain))?.id;
  const rank = ({ id }: Profile) => (id === firstId ? 0 : 1);
  return [...profiles].sort((first, second) => rank(first) - rank(second) || first.name.localeCompare(second.name));
}
