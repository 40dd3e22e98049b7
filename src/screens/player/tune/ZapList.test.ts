/*
 * Checks that a ZapList still hears a changed choice of channel list once the customer has another
 * profile object with the same id.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import { REFRESH_ALL, toRefreshedData } from '../../../services/customer/profileRefresh';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { channelOf, idsOf, profileOf, setCatalogStage } from '../../../testing/catalogStage';
import { ZapList } from './ZapList';

it('follows the choice of a list also after a refresh has replaced the profile', async () => {
  const { catalog, customer } = setCatalogStage();
  const list = new ZapList();
  onTestFinished(() => list.dispose());
  list.start();
  const { currentProfile: from } = customer;
  const to = profileOf(from.id);
  customer.currentProfile = to;
  // Assigning the new profile alone tells no listener; this event announces the swap.
  customer.notify(CustomerEvent.CurrentProfileRefreshed, {
    from,
    to,
    refreshedData: toRefreshedData(REFRESH_ALL, true),
  });
  await vi.advanceTimersByTimeAsync(0);

  // The catalogue answers differently from here on, so 'favourite' can reach the list only through
  // a new loading, set off by the new profile's event.
  catalog.getChannels = async () => [channelOf('favourite')];
  to.notify(ProfileEvent.ChannelListChanged);
  await vi.advanceTimersByTimeAsync(0);
  expect(idsOf(list.channels)).toEqual(['favourite']);
});
