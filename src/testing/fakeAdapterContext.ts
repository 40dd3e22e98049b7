import type { Configuration } from '../app/config/Configuration';
import type { Viewer } from '../backoffice/core/AdapterContext';
import { bindAdapterContext } from '../backoffice/core/AdapterContext';
import type { ChannelObject } from '../model/media/ChannelObject';

interface Facts {
  readonly settings?: Partial<Configuration>;
  readonly language?: string;
  readonly viewer?: Partial<Viewer>;
  readonly channels?: readonly ChannelObject[];
}

/** By default an adult's profile "profile" on the device "tv", in English and without channels. */
export function bindFakeAdapterContext({ settings = {}, language = 'en', viewer, channels = [] }: Facts = {}): void {
  bindAdapterContext({
    settings: settings as Configuration,
    language,
    viewer: {
      profileId: 'profile',
      profileName: 'Viewer',
      mainProfileId: 'profile',
      isGuest: false,
      deviceId: 'tv',
      showsAdultContent: true,
      ...viewer,
    },
    lineUp: { getChannels: async () => channels },
  });
}
