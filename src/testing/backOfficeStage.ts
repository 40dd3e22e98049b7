import { onTestFinished } from 'vitest';
import type { Configuration } from '../app/config/Configuration';
import { BackOffice } from '../backoffice/core/BackOffice';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { bindFakeMiddleware } from './fakeMiddleware';
import { scriptSignIn, signInEnvironment } from './scriptedSignIn';

export const SELECTION = { Profile: 'Profile', BackOffice: 'BuiltIn' };

type Members = Parameters<typeof bindFakeMiddleware>[0];

/** A real `BackOffice` over a scripted provider. `events` names what it emits, an error with its kind. */
export function createBackOfficeStage(configuration: Partial<Configuration> = {}, members: Members = {}) {
  const platform = bindFakePlatform();
  const { http, cookies } = platform;
  bindFakeMiddleware({
    configuration: {
      environment: signInEnvironment,
      httpRequestTimeout: 15_000,
      selectableBackOffices: [],
      isLogoutEnabled: true,
      setZvffProfile: () => {},
      setBackOffice: async () => {},
      ...configuration,
    },
    ...members,
  });
  scriptSignIn(http);
  const bo = new BackOffice({
    setCookie: (name, value) => cookies.set(name, value),
    clearCookie: (name) => cookies.remove(name),
  });
  onTestFinished(() => bo.uninitialize());
  const events: string[] = [];
  for (const name of Object.values(BackOfficeEvent)) {
    bo.on(name, (...[value]) => events.push(value instanceof MWError ? `${name} ${MWErrorType[value.type]}` : name));
  }
  return { ...platform, bo, events };
}

export async function startedBackOffice(configuration?: Partial<Configuration>, members?: Members) {
  const stage = createBackOfficeStage(configuration, members);
  await stage.bo.initialize(SELECTION);
  stage.events.length = 0;
  return stage;
}
