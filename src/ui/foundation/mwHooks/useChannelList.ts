import { useEffect, useState } from 'react';
import { mw } from '../../../core/mw';
import { ALL_CHANNELS } from '../../../services/profile/channelList';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { useDisposable } from '../hooks/useDisposable';
import { keepSubscribed } from '../hooks/useEventListener';
import { useCurrentProfile } from './useCurrentProfile';

/** Which channels the current profile zaps through. `reset` rejects when there is no profile. */
export function useChannelList() {
  const profile = useCurrentProfile();
  const [channelList, setChannelList] = useState(ALL_CHANNELS);

  useEffect(() => {
    if (!profile) return setChannelList(ALL_CHANNELS);
    let isWanted = true;
    const load = async () => {
      const list = await profile.getCurrentChannelList();
      if (isWanted) setChannelList(list);
    };
    void load();
    const unsubscribe = keepSubscribed(() => profile.on(ProfileEvent.ChannelListChanged, load));
    return () => {
      isWanted = false;
      unsubscribe();
    };
  }, [profile]);

  const reset = useDisposable(async () => mw.customer.getCurrentProfile().setCurrentChannelList(ALL_CHANNELS));
  return { channelList, reset };
}
