import { Configuration } from '../app/config/Configuration';
import type { BackOfficeAdapter } from '../backoffice/core/BackOfficeAdapter';
import { CustomerIdentity } from '../backoffice/core/sso/CustomerIdentity';
import { Vrx8Adapter } from '../backoffice/json/Vrx8Adapter';
import { QuorinAdapter } from '../backoffice/xml/QuorinAdapter';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { jsonResponse } from '../platform/fake/ScriptedHttp';
import type { AdapterFacts } from './fakeAdapterContext';
import { bindFakeAdapterContext } from './fakeAdapterContext';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';
import { bindFakeModelContext } from './fakeModelContext';

/** The JSON adapter after a sign-in, with its real requester, over scripted HTTP. */
export async function createScriptedJsonAdapter(facts?: AdapterFacts) {
  const stage = createStage(() => new Vrx8Adapter(), facts);
  await stage.adapter.setParameters();
  return stage;
}

/** The same of the XML back office, which says of itself what `Resource` holds. */
export async function createScriptedXmlAdapter(Resource: readonly object[], facts?: AdapterFacts) {
  const stage = createStage(() => new QuorinAdapter(), facts);
  stage.http.on('https://bo.example/Resources', () => jsonResponse({ Resources: { Resource } }));
  await stage.adapter.setParameters();
  return stage;
}

function createStage<Adapter extends BackOfficeAdapter>(createAdapter: () => Adapter, facts: AdapterFacts = {}) {
  const { http, storage } = bindFakePlatform();
  bindFakeModelContext();
  bindFakeAdapterContext(facts);
  bindFakeMiddleware({
    configuration: new Configuration(),
    language: { uiLanguage: 'en' },
  });
  const adapter = createAdapter();
  const sso = {
    getBoUrl: async () => 'https://bo.example',
    getToken: async () => 'token',
    invalidateToken: () => {},
    getIdentity: () => new CustomerIdentity('account'),
  };
  bindFakeAdapters(adapter, sso);
  return { adapter, http, storage };
}
