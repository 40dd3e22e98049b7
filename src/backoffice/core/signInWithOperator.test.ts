import { expect, it, onTestFinished } from 'vitest';
import { startOperator } from '../../../operator/startOperator';
import { Configuration } from '../../app/config/Configuration';
import { zvffConfig } from '../../app/config/ZVFF';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { jsonResponse } from '../../platform/fake/ScriptedHttp';
import type { HttpRequest } from '../../platform/http';
import { noProfiles } from '../../testing/backOfficeStage';
import { bindFakeAdapterContext } from '../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { LOGIN_INFO_KEY, passwordCredentials } from '../../testing/scriptedSignIn';
import { BackOffice } from './BackOffice';
import { boProxy } from './boProxy';

async function start(): Promise<BackOffice> {
  await boProxy.uninitialize();
  const bo = new BackOffice({ setCookie: () => {}, clearCookie: () => {} }, noProfiles);
  await bo.initialize({ Profile: 'Corandel', BackOffice: 'Prod' });
  zvffConfig.applyConfig({ SSO: { LogoutRequestRequired: true } });
  return bo;
}

it('signs in, stays signed in over a restart, renews and signs out at a real OpenID provider', async () => {
  const operator = await startOperator();
  onTestFinished(() => operator.close());
  const { storage } = bindFakePlatform({
    http: {
      fetch: async (url: string, request: HttpRequest) =>
        url === 'zvfd-deploy-override.json' ? jsonResponse(operator.deployOverride) : fetch(url, request),
    },
  });
  bindFakeAdapterContext();
  bindFakeMiddleware({ configuration: new Configuration(), language: { uiLanguage: 'en' } });

  let bo = await start();
  await expect(bo.login(passwordCredentials('demo', 'wrong'))).rejects.toMatchObject({
    type: MWErrorType.SSOUnauthorized,
  });
  await bo.login(passwordCredentials('demo', 'demo'));
  const { id } = boProxy.sso.getIdentity();

  bo = await start();
  await bo.autologin();
  await bo.setParameters();
  expect(boProxy.sso.getUserDetails()).toMatchObject({ customerId: id, name: 'demo' });

  const refusedToken = await boProxy.sso.getToken();
  await operator.control.expireTokens('access');
  expect(await boProxy.bo.getProfiles()).toHaveLength(1);
  expect(await boProxy.sso.getToken()).not.toBe(refusedToken);

  const stolenLoginInfo = storage.items.get(LOGIN_INFO_KEY) ?? '';
  await bo.logout();
  expect(storage.items.has(LOGIN_INFO_KEY)).toBe(false);
  storage.items.set(LOGIN_INFO_KEY, stolenLoginInfo);
  await expect((await start()).autologin()).rejects.toMatchObject({ type: MWErrorType.SSORefreshTokenUnauthorized });
}, 30_000);
