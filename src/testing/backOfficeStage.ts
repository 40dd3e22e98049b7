import { onTestFinished } from 'vitest';
import type { Configuration } from '../app/config/Configuration';
import type { CookieWriter, ReceiverRole } from '../backoffice/core/BackOffice';
import { BackOffice } from '../backoffice/core/BackOffice';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import type { CustomerOfAccount } from '../backoffice/core/newAccount';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { bindFakeAdapterContext } from './fakeAdapterContext';
import { bindFakeMiddleware } from './fakeMiddleware';
import { scriptSignIn, signInSettings } from './scriptedSignIn';

export const SELECTION = { Profile: 'Profile', BackOffice: 'BuiltIn' };

export const noProfiles: CustomerOfAccount = {
  mainProfile: null,
  currentProfile: null,
  refreshProfiles: async () => {},
  setConsent: async () => {},
};

/** A real `BackOffice` over a scripted provider. `events` names what it emits, an error with its kind. */
export function createBackOfficeStage(configuration: Partial<Configuration> = {}, customer = noProfiles) {
  const platform = bindFakePlatform();
  const { http, cookies } = platform;
  bindFakeAdapterContext();
  bindFakeMiddleware({
    configuration: {
      ...signInSettings,
      httpRequestTimeout: 15_000,
      selectableBackOffices: [],
      isLogoutEnabled: true,
      setZvffProfile: () => {},
      setBackOffice: async () => {},
      ...configuration,
    },
    language: { uiLanguage: 'he' },
  });
  scriptSignIn(http);
  const cookieWriter: CookieWriter = {
    setCookie: (name, value) => cookies.set(name, value),
    clearCookie: (name) => cookies.remove(name),
  };
  const bo = new BackOffice(cookieWriter, customer);
  onTestFinished(() => bo.uninitialize());
  const events: string[] = [];
  for (const name of Object.values(BackOfficeEvent)) {
    bo.on(name, (...[value]) => events.push(value instanceof MWError ? `${name} ${MWErrorType[value.type]}` : name));
  }
  return { ...platform, bo, events };
}

interface StartFacts {
  readonly customer?: CustomerOfAccount;
  readonly receiver?: ReceiverRole;
}

export async function startedBackOffice(
  configuration?: Partial<Configuration>,
  { customer, receiver }: StartFacts = {},
) {
  const stage = createBackOfficeStage(configuration, customer);
  await stage.bo.initialize(SELECTION, receiver);
  stage.events.length = 0;
  return stage;
}
