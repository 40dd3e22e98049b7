import { IDBFactory, IDBKeyRange } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { BrowserStorage } from '../../../platform/browser/BrowserStorage';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import {
  LOGIN_INFO_KEY,
  passwordCredentials,
  scriptSignIn,
  signInSettings,
  tokenResponse,
} from '../../../testing/scriptedSignIn';
import { KelvoraSSOAdapter } from './KelvoraSSOAdapter';

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('IDBKeyRange', IDBKeyRange);
  vi.stubGlobal('navigator', {});
});
afterEach(() => vi.unstubAllGlobals());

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
