import { Configuration } from '../app/config/Configuration';
import { CustomerIdentity } from '../backoffice/core/sso/CustomerIdentity';
import { Vrx8CatalogAdapter } from '../backoffice/json/Vrx8CatalogAdapter';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { AdapterFacts } from './fakeAdapterContext';
import { bindFakeAdapterContext } from './fakeAdapterContext';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';
import { bindFakeModelContext } from './fakeModelContext';

/** The JSON adapter after a sign-in, with its real requester, over scripted HTTP. */
export async function createScriptedJsonAdapter(facts: AdapterFacts = {}) {
  const { http } = bindFakePlatform();
  bindFakeModelContext();
  bindFakeAdapterContext(facts);
  bindFakeMiddleware({
    configuration: new Configuration(),
    language: { uiLanguage: 'en' },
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
