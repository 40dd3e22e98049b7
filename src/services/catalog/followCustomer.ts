import type { EventSource, Unsubscribe } from '../../core/EventEmitter';
import { PCPolicy } from '../../model/parental/PCPolicy';
import type { PCChange } from '../../model/parental/pcChange';
import { PCPolicyEvent } from '../../model/parental/pcChange';
import type { CustomerEvents } from '../customer/customerEvents';
import { CustomerEvent } from '../customer/customerEvents';
import type { Profile } from '../profile/Profile';
import type { ContentCache } from './ContentCache';
import { followProfileLists } from './specialContent';

export type FollowedCustomer = EventSource<CustomerEvents> & { readonly currentProfile: Profile | null };

interface Reactions {
  onPCChanged(change: PCChange): void;
  onProfileChanged(): void;
}

/** Keeps the cached lists in step with whichever profile is current, and passes on what else concerns the catalogue. */
export function followCustomer(customer: FollowedCustomer, cache: ContentCache, reactions: Reactions): Unsubscribe {
  let stopFollowingProfile: Unsubscribe | undefined;
  const follow = (profile: Profile | null) => {
    stopFollowingProfile?.();
    stopFollowingProfile = profile ? followProfileLists(cache, profile) : undefined;
  };

  follow(customer.currentProfile);
  const listeners = [
    customer.on(CustomerEvent.ProfileChangeFinished, ({ to }) => {
      reactions.onProfileChanged();
      follow(to);
    }),
    customer.on(CustomerEvent.CurrentProfileRefreshed, ({ to }) => follow(to)),
    customer.on(CustomerEvent.PCSettingsChanged, reactions.onPCChanged),
    // Not earlier: the first use fixes the policy, and only now are the operator's settings known.
    PCPolicy.getInstance().on(PCPolicyEvent.Updated, reactions.onPCChanged),
    () => follow(null),
  ];
  return () => {
    for (const unsubscribe of listeners) unsubscribe();
  };
}
