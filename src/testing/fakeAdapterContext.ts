import type { Viewer } from '../backoffice/core/AdapterContext';
import { bindAdapterContext } from '../backoffice/core/AdapterContext';
import { mw } from '../core/mw';
import type { ChannelObject } from '../model/media/ChannelObject';

export interface AdapterFacts {
  readonly viewer?: Partial<Viewer>;
  readonly channels?: readonly ChannelObject[];
}

/** The settings and the language are those of `mw`. By default an adult's main profile watches on the device "tv". */
export function bindFakeAdapterContext({ viewer, channels = [] }: AdapterFacts = {}): void {
  bindAdapterContext({
    get settings() {
      return mw.configuration;
    },
    get language() {
      return mw.language.uiLanguage;
    },
    viewer: {
      profileId: 'profile',
      profileName: 'Viewer',
      mainProfileId: 'profile',
      isGuest: false,
      deviceId: 'tv',
      showsAdultContent: true,
      ...viewer,
    },
    lineUp: {
      getAllChannels: async () => channels,
      getSortedChannelsIds: () => channels.map(({ id }) => id).sort(),
      getChannelById: (id) => channels.find((channel) => channel.id === id),
    },
    payment: { waitForMethods: async () => {} },
  });
}
