import { Configuration } from '../app/config/Configuration';
import { CustomerIdentity } from '../backoffice/core/sso/CustomerIdentity';
import { Vrx8CatalogAdapter } from '../backoffice/json/Vrx8CatalogAdapter';
import { Device } from '../model/account/Device';
import type { ChannelObject } from '../model/media/ChannelObject';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { Profile } from '../services/profile/Profile';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';
import { bindFakeModelContext } from './fakeModelContext';

interface Facts {
  readonly profile?: Partial<Profile>;
  readonly channels?: ChannelObject[];
}

/** The JSON adapter after a sign-in, with its real requester, over scripted HTTP. */
export async function createScriptedJsonAdapter({ profile = {}, channels = [] }: Facts = {}) {
  const { http } = bindFakePlatform();
  bindFakeModelContext();
  bindFakeMiddleware({
    configuration: new Configuration(),
    language: { uiLanguage: 'en' },
    customer: { getCurrentProfile: () => profile as Profile, currentDevice: new Device('tv', 'Living room') },
    catalog: { getAllChannels: async () => channels, getEpgCacheEventById: () => null },
  });
  const adapter = new Vrx8CatalogAdapter();
  bindFakeAdapters(adapter, {
    getBoUrl: async () => 'https://bo.example',
    getToken: async () => 'token',
    getIdentity: () => new CustomerIdentity('account'),
  });
  await adapter.setParameters();
  return { adapter, http };
}
