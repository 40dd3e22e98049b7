import type { FilterComponent } from '../../cms/Page';
import type { Unsubscribe } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import type { ListEvent } from '../../services/catalog/specialContent';
import { findListEvent } from '../../services/catalog/specialContent';
import { CustomerEvent } from '../../services/customer/customerEvents';

/** For a row that shows one of the profile's lists: the event that outdates it. */
export function findListChange({ dataSource: { filters } }: FilterComponent): ListEvent | undefined {
  const [filter] = filters;
  return filter?.isSpecial ? findListEvent(filter.value) : undefined;
}

/**
 * Calls `read` now, since the list is in memory, and again whenever it changes or another profile object becomes the
 * current one. The catalogue has listened for longer, so it has dropped its copy by then.
 */
export function followList(change: ListEvent, read: () => void): Unsubscribe {
  const { customer } = mw;
  let stopFollowingProfile: Unsubscribe | undefined;
  const follow = () => {
    stopFollowingProfile?.();
    stopFollowingProfile = customer.currentProfile?.on(change, read);
    read();
  };

  follow();
  const subscriptions = [
    customer.on(CustomerEvent.ProfileChangeFinished, follow),
    customer.on(CustomerEvent.CurrentProfileRefreshed, follow),
  ];
  return () => {
    stopFollowingProfile?.();
    for (const unsubscribe of subscriptions) unsubscribe();
  };
}
