import { IDBFactory, IDBKeyRange } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { BrowserStorage } from '../../../platform/browser/BrowserStorage';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { textResponse } from '../../../platform/fake/ScriptedHttp';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import {
  LOGIN_INFO_KEY,
  passwordCredentials,
  scriptSignIn,
  signInEnvironment,
  signInSettings,
  tokenResponse,
} from '../../../testing/scriptedSignIn';
import { BrelkaSSOAdapter } from './brelka/BrelkaSSOAdapter';
import { LOGIN_INFO_KEY as BRELKA_LOGIN_INFO_KEY } from './brelka/loginInfo';
import { KelvoraSSOAdapter } from './KelvoraSSOAdapter';

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('IDBKeyRange', IDBKeyRange);
  vi.stubGlobal('navigator', {});
});
afterEach(() => vi.unstubAllGlobals());

it('renews by the cookie that another tab has got meanwhile', async () => {
  const { http } = bindFakePlatform({ storage: new BrowserStorage() });
  bindFakeMiddleware({ configuration: { environment: { ...signInEnvironment, SSOURL: 'http://xml.test/sso' } } });
  const fields = ['session_id', 'pin_code', 'pay_code', 'persist_cookie'].map((name) => `<${name}>first</${name}>`);
  const account = '<error_code>0000</error_code><account><public_id>c</public_id></account>';
  http.on('xml.test', textResponse(`<response>${account}${fields.join('')}</response>`));
  const sso = new BrelkaSSOAdapter();
  await sso.login(passwordCredentials());

  const otherTab = new BrowserStorage();
  await otherTab.initialize();
  const stored = JSON.parse((await otherTab.getItem(BRELKA_LOGIN_INFO_KEY)) ?? '');
  const renewed = { ...stored, persistCookie: 'second', renewalCount: stored.renewalCount + 1 };
  await otherTab.setItem(BRELKA_LOGIN_INFO_KEY, JSON.stringify(renewed), 'secure');
  sso.invalidateToken('first');
  await sso.getToken();
  expect(http.requests.at(-1)?.body).toContain('<persist_cookie>second</persist_cookie>');
});

it("a renewal that ends after the next viewer's sign-in in another tab leaves that sign-in stored", async () => {
  const { http } = bindFakePlatform({ storage: new BrowserStorage() });
  bindFakeMiddleware({ configuration: signInSettings });
  scriptSignIn(http);
  const sso = new KelvoraSSOAdapter();
  await sso.login(passwordCredentials());

  const otherTab = new BrowserStorage();
  http.on('/token', async () => {
    await otherTab.clear();
    otherTab.replaceOwner();
    await otherTab.setItem(LOGIN_INFO_KEY, "the next viewer's", 'secure');
    return tokenResponse({ access_token: 'late', refresh_token: 'late' });
  });
  sso.invalidateToken('SECRET-a1');
  await expect(sso.getToken()).rejects.toMatchObject({ type: MWErrorType.SSONotLoggedIn });
  expect(await new BrowserStorage().getItem(LOGIN_INFO_KEY)).toBe("the next viewer's");
});
