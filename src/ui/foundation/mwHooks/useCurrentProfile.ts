import { mw } from '../../../core/mw';
import type { RefreshedData } from '../../../services/customer/customerEvents';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import type { Profile } from '../../../services/profile/Profile';
import { useFunction } from '../hooks/useFunction';
import { createFeed, useMirror } from './useMirror';

export type ProfileComparator = (first: Profile, second: Profile) => boolean;

/** A refresh replaces the object, and the former one announces nothing any more: so only the same one is equal. */
export const defaultProfilesEqualityComparator: ProfileComparator = Object.is;

export interface CurrentProfileOptions {
  readonly areProfilesEqual?: ProfileComparator;
  readonly areRefreshedProfilesDataSignificant?: (data: RefreshedData) => boolean;
}

/** Tells of a switch only at its end, because until then its PIN may be refused. */
export const profileChanges = createFeed<RefreshedData>((tell) => [
  mw.customer.on(CustomerEvent.ProfileChangeFinished, () => tell()),
  // A switch that fails after the PIN leaves the new profile current.
  mw.customer.on(CustomerEvent.ProfileChangeFailed, () => tell()),
  mw.customer.on(CustomerEvent.CurrentProfileRefreshed, ({ refreshedData }) => tell(refreshedData)),
  mw.customer.on(CustomerEvent.ProfileListUpdate, ({ refreshedData }) => tell(refreshedData)),
]);

export function useCurrentProfile({
  areProfilesEqual = defaultProfilesEqualityComparator,
  areRefreshedProfilesDataSignificant = () => true,
}: CurrentProfileOptions = {}): Profile | undefined {
  const isSignificant = useFunction(areRefreshedProfilesDataSignificant);
  const significantChanges = useFunction((onChange: () => void) =>
    profileChanges((data) => {
      if (!data || isSignificant(data)) onChange();
    }),
  );
  return useMirror(significantChanges, () => mw.customer.currentProfile ?? undefined, {
    areEqual: (held, next) => (held && next ? areProfilesEqual(held, next) : held === next),
  });
}
