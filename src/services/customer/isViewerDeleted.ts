import type { Customer } from './Customer';

/** On another device. Nothing that the viewer does is kept any more, so somebody else has to be chosen. */
export function isViewerDeleted({ currentProfile, profiles }: Pick<Customer, 'currentProfile' | 'profiles'>): boolean {
  // An empty list is that of an account which has none yet.
  const isListed = profiles.length === 0 || profiles.some(({ id }) => id === currentProfile?.id);
  return currentProfile !== null && !currentProfile.isMain && !isListed;
}
