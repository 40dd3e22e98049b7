/*
 * Runs the selection of a back office against scripted HTTP answers and checks how often the
 * outside layers are requested, which failures are tolerated and what reaches the log. Each test
 * scripts its answers before it calls select or prefetches, since those calls send the requests.
 * The log tests also start captureLog before select.
 */
import { expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { jsonResponse, textResponse } from '../../platform/fake/ScriptedHttp';
import { captureLog } from '../../testing/captureLog';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { builtInSelection } from './builtInLayers';
import { Configuration } from './Configuration';
import { prefetchOutsideLayers } from './outsideLayers';

/**
 * Hoisted because vi.mock runs before the imports, and its factory needs this object.
 */
const flags = vi.hoisted(() => ({ isPackagedPage: false }));
// The real flags are copied onto the shared object, replacing the false above. The mocked module
// is that same object, so a test can change a flag later.
vi.mock('../../platform/flags', async (original) => Object.assign(flags, await original<object>()));

const OVERRIDE = 'zvfd-deploy-override.json';

/**
 * The profile is set once here. Each call of select is then a selection of its own.
 */
function setUp() {
  const { http } = bindFakePlatform();
  const configuration = new Configuration();
  bindFakeMiddleware({ configuration, language: { uiLanguage: 'en' } });
  configuration.setZvffProfile(builtInSelection.Profile);
  return { http, configuration, select: () => configuration.setBackOffice(builtInSelection.BackOffice) };
}

it('asks for each layer once although it was prefetched, and anew for the next selection', async () => {
  const { http, configuration, select } = setUp();
  const remote = (Tenant: string) => jsonResponse({ configuration: JSON.stringify({ Environment: { Tenant } }) });
  http.on(OVERRIDE, jsonResponse({ Environment: { PagoraURL: 'http://cms.test' } }));
  // The prefetch and the first selection share the first answer, and the second selection uses up
  // the other.
  http.on('http://cms.test', remote('first'), remote('second'));

  prefetchOutsideLayers(builtInSelection);
  // The override supplies the address of the remote definition, so the two requests go out one
  // after the other.
  await expect.poll(() => http.requests.length).toBe(2);
  await select();
  expect([configuration.environment.Tenant, http.requests.length]).toEqual(['first', 2]);
  // The prefetched answers are used up, so both requests are sent again: 2 + 2 = 4.
  await select();
  expect([configuration.environment.Tenant, http.requests.length]).toEqual(['second', 4]);
});

it.each([
  {
    file: 'is good',
    answer: jsonResponse({ Environment: { SSOClientPassword: 'SECRET' } }),
    logged: 'SSOClientPassword',
  },
  { file: 'is broken', answer: textResponse('{"a": SECRET'), logged: 'not overridden' },
  { file: 'is missing', answer: textResponse('', 404), logged: 'http error 404' },
])('goes on, and logs no value, when the override file $file', async ({ answer, logged }) => {
  const { http, select } = setUp();
  const getLog = captureLog();
  http.on(OVERRIDE, answer);
  await select();

  expect(getLog()).toContain(logged);
  expect(getLog()).not.toContain('SECRET');
});

it('goes on without the override file only where it is missing, not while it is out of reach', async () => {
  const { http, select } = setUp();
  http.on(OVERRIDE, new TypeError('Failed to fetch'));
  await expect(select()).rejects.toMatchObject({ type: MWErrorType.NetworkRequestFailed });

  // The same failed fetch no longer rejects, because findWebOverride rethrows an unreachable error
  // only while this flag is false.
  flags.isPackagedPage = true;
  await select();
});

it('logs no value of the remote definition', async () => {
  const { http, configuration, select } = setUp();
  const getLog = captureLog();
  http.on(OVERRIDE, jsonResponse({ Environment: { PagoraURL: 'http://cms.test' } }));
  http.on('http://cms.test', jsonResponse({ configuration: '{"Environment":{"SSOClientPassword":"SECRET"}}' }));
  await select();

  // Shows that the value did arrive, without which its absence from the log would prove nothing.
  expect(configuration.environment.SSOClientPassword).toBe('SECRET');
  expect(getLog()).toContain('Got secret response');
  expect(getLog()).not.toContain('SECRET');
});
