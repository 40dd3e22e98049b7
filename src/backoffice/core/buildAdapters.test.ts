import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { zvffConfig } from '../../app/config/ZVFF';
import { notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AuthenticationType } from '../../platform/appConfig';
import { jsonResponse } from '../../platform/fake/ScriptedHttp';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { createBackOfficeStage, SELECTION, startedBackOffice } from '../../testing/backOfficeStage';
import { passwordCredentials, signInEnvironment } from '../../testing/scriptedSignIn';
import { BOFactory } from './BOFactory';
import { BOType } from './BOType';
import { boProxy } from './boProxy';
import { qrCodeCredentials } from './sso/credentials';
import { RedirectedSSO } from './sso/RedirectedSSO';
import { SSOFactory } from './sso/SSOFactory';

const SERVES_GUESTS = { environment: { ...signInEnvironment, BOType: BOType.Vrx8 } };

const switchGuestBrowsing = (GuestBrowsingEnabled: boolean) =>
  zvffConfig.applyConfig({ GuestBrowsing: { GuestBrowsingEnabled } });

beforeEach(() => switchGuestBrowsing(true));
afterEach(() => zvffConfig.resetConfig());

it('signs a guest in without a request, and again at the next start', async () => {
  const { bo, http, events } = await startedBackOffice(SERVES_GUESTS);
  await bo.loginAnonymously();
  expect(events).toEqual(['loginInProgress', 'loggedIn']);

  await bo.initialize(SELECTION);
  expect(bo.isLoggedIn).toBe(false);
  await bo.autologin();
  expect([bo.isLoggedIn, boProxy.sso.getIdentity().id, await boProxy.sso.getToken()]).toEqual([true, '', '']);
  expect(http.requests).toEqual([]);
});

it.each([
  { how: 'login', isGuestOnline: true, before: ['loginInProgress', 'logoutInProgress'] },
  { how: 'login', isGuestOnline: false, before: ['loginInProgress', 'logoutInProgress'] },
  { how: 'registerLogin', isGuestOnline: true, before: [] },
] as const)('leads a guest to the account by $how, after $before', async ({ how, isGuestOnline, before }) => {
  const { bo, network, events } = await startedBackOffice(SERVES_GUESTS);
  network.setState({ isInternetReachable: isGuestOnline });
  await bo.loginAnonymously().catch(() => {});
  network.setState({ isInternetReachable: true });
  events.length = 0;

  await bo[how](passwordCredentials());
  expect([events, bo.isLoggedIn]).toEqual([[...before, 'loggedIn', 'relogin'], isGuestOnline]);
  await bo.initialize(SELECTION);
  await bo.autologin();
  expect(boProxy.sso.getIdentity().id).toBe('c1');
});

describe.each([
  { when: 'the back office serves no guests', settings: {}, isSwitchedOn: true },
  { when: 'guest browsing is switched off', settings: SERVES_GUESTS, isSwitchedOn: false },
])('when $when', ({ settings, isSwitchedOn }) => {
  beforeEach(() => {
    switchGuestBrowsing(isSwitchedOn);
    const { createBOAdapter } = BOFactory;
    vi.spyOn(BOFactory, 'createBOAdapter').mockImplementation(async (isAnonymous) => {
      if (isAnonymous) throw notSupported('Browsing as a guest');
      return createBOAdapter(false);
    });
  });
  afterEach(() => void vi.restoreAllMocks());

  it('refuses a guest with a message, and lets the viewer sign in', async () => {
    const { bo, events } = await startedBackOffice(settings);
    await expect(bo.loginAnonymously()).rejects.toMatchObject({ type: MWErrorType.NotSupported });
    expect(await SSOFactory.isAnonymousAccount()).toBe(false);
    await bo.login(passwordCredentials());
    expect(events).toEqual(['loginError NotSupported', 'loginRequired', 'loginInProgress', 'loggedIn']);
  });

  it('forgets a stored guest at the start', async () => {
    const { bo } = createBackOfficeStage(settings);
    await SSOFactory.setAnonymousAccount();
    await bo.initialize(SELECTION);
    expect([boProxy.sso === boProxy.authenticatedSSO, await SSOFactory.isAnonymousAccount()]).toEqual([true, false]);
  });
});

it.each([
  { isAnonymous: true, outcome: ['loginInProgress', 'loggedIn'] },
  { isAnonymous: false, outcome: ['loggedIn'] },
])(
  'saves no choice on a cast receiver, and builds for a guest only later (case %#)',
  async ({ isAnonymous, outcome }) => {
    RedirectedSSO.setInstance({ ssoId: 'c1' });
    const { bo, storage, events } = await startedBackOffice(SERVES_GUESTS, {
      receiver: { isChromeCast: true, isAnonymous },
    });
    expect(boProxy.initialized).toBe(!isAnonymous);
    await bo.loginChromeCastReceiver();
    expect([events, boProxy.usesAnonymousSSO]).toEqual([outcome, isAnonymous]);
    expect(storage.items.has(AsyncStorageKey.BackOfficeCode)).toBe(false);
  },
);

it('lets a replaced adapter wait no longer for the approval of its code', async () => {
  const { bo, http } = await startedBackOffice({
    environment: { ...SERVES_GUESTS.environment, SSOType: 'FeatureDefined' },
    authenticationType: AuthenticationType.QRCodeOnly,
  });
  http.on('/device', jsonResponse({ user_code: 'U', device_code: 'd', expires_in: 60, verification_uri: 'v' }));
  await bo.getQRCodeToken();
  const replaced = boProxy.authenticatedSSO;
  const login = replaced.login(qrCodeCredentials).catch((error) => error);

  await bo.setBackOffice('Other');
  await vi.waitFor(() => expect(replaced.isLoginPending()).toBe(false));
  expect(await login).toMatchObject({ type: MWErrorType.SSOLoginQRCodeCanceled });
});

it('hands a session over with an adapter of its own, which is built only when it is needed', async () => {
  const create = vi.spyOn(SSOFactory, 'createSessionTransferSSOAdapter');
  create.mockImplementation(() => SSOFactory.createSSOAdapter(false));
  const { bo, http, events } = await startedBackOffice();
  expect(create).not.toHaveBeenCalled();
  await bo.transferSession(passwordCredentials());
  expect([http.requestsTo('/token').length, bo.isLoggedIn, events]).toEqual([1, false, []]);
});
