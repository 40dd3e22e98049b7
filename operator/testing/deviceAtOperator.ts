/*
 * Sets up a fake platform whose requests really travel to a running operator, and the
 * configuration that a sign-in needs. Every request passes through `send`, which answers the
 * deploy override itself and records the rest. When the test ends, the recorded traffic is
 * searched for secrets and the captured log is compared with them. The caller gets `start`, which
 * creates the sign-in adapter when the test is ready for it.
 */
import { expect, onTestFinished, vi } from 'vitest';
import { Configuration } from '../../src/app/config/Configuration';
import { zvffConfig } from '../../src/app/config/ZVFF';
import { SSOFactory } from '../../src/backoffice/core/sso/SSOFactory';
import { mw } from '../../src/core/mw';
import type { AuthenticationType } from '../../src/platform/appConfig';
import { populateDeviceInfo } from '../../src/platform/deviceInfo';
import { bindFakePlatform } from '../../src/platform/fake/fakePlatform';
import { jsonResponse } from '../../src/platform/fake/ScriptedHttp';
import type { HttpRequest } from '../../src/platform/http';
import type { PlatformServices } from '../../src/platform/platformServices';
import { captureLog } from '../../src/testing/captureLog';
import { bindFakeMiddleware } from '../../src/testing/fakeMiddleware';
import type { OperatorOptions } from '../startOperator';
import { startOperator } from '../startOperator';
import { fetchWithCookie } from './fetchWithCookie';

/**
 * Captures the value: `"access_token":"abc"` gives "abc". Field names may have something before
 * them, so "auth_token" matches through "token". An empty value doesn't match, which matters
 * because every log contains the empty string.
 */
const SECRET_FIELD =
  /(?:access_token|refresh_token|device_code|user_code|accountSession|password|authseed|token)":"([^"]+)/g;

/**
 * A fake device with the real settings, on the real network to an operator that ends with the test. The test fails if
 * a token or a code that crossed that network shows in the log.
 */
export async function deviceAtOperator(
  authenticationType: AuthenticationType,
  { systemBrowser, ...options }: OperatorOptions & Pick<PlatformServices, 'systemBrowser'> = {},
) {
  const operator = await startOperator(options);
  const log = captureLog();
  let traffic = '';
  const fetchAsBrowser = fetchWithCookie();
  onTestFinished(async () => {
    // Closes the operator first, so that a failed expectation below can't leave it running.
    await operator.close();
    for (const [, secret] of traffic.matchAll(SECRET_FIELD)) expect(log()).not.toContain(secret);
  });

  async function send(url: string, request: HttpRequest) {
    // Answered on the spot, so it never enters the recorded traffic.
    if (url === 'zvfd-deploy-override.json') return jsonResponse(operator.deployOverride);
    const response = await fetchAsBrowser(url, request);
    // Reads a clone, because a body can be read only once and the caller still needs it.
    traffic += `${request.body}${await response.clone().text()}`;
    return response;
  }
  const { storage } = bindFakePlatform({ http: { fetch: send }, systemBrowser });
  await populateDeviceInfo();
  bindFakeMiddleware({ configuration: new Configuration(), language: { uiLanguage: 'en' } });
  mw.configuration.setZvffProfile('Corandel');
  await mw.configuration.setBackOffice('Prod');
  if (options.backOffice !== 'Pellagon') zvffConfig.applyConfig({ Environment: { SSOType: 'FeatureDefined' } });
  // Replaces the getter, so that the type the test asked for holds whatever the settings say.
  vi.spyOn(mw.configuration, 'authenticationType', 'get').mockReturnValue(authenticationType);

  /** Each call is a new start of the application on this device. */
  return { operator, storage, log, start: () => SSOFactory.createSSOAdapter(false) };
}
