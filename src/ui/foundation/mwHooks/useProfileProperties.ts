import { mw } from '../../../core/mw';
import type { ProfileProperties } from '../../../model/account/profile';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { isSameValue } from '../../../services/profile/profileProperties';
import { profileFeed } from './profileFeed';
import { useMirror } from './useMirror';

const propertyChanges = profileFeed(ProfileEvent.PropertiesChange);

export function useProfileProperties(): ProfileProperties | undefined {
  return useMirror(propertyChanges, () => mw.customer.currentProfile?.getProperties(), { areEqual });
}

function areEqual(held: ProfileProperties | undefined, next: ProfileProperties | undefined): boolean {
  if (!held || !next) return held === next;
  return (Object.keys({ ...held, ...next }) as (keyof ProfileProperties)[]).every((key) =>
    isSameValue(held[key], next[key]),
  );
}
