import { describe, expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { deviceAtOperator } from '../../../../operator/testing/deviceAtOperator';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Mutex } from '../../../core/Mutex';
import { AuthenticationType } from '../../../platform/appConfig';
import { CodeFlow } from '../../../platform/browser/signIn/CodeFlow';
import { deviceInfo } from '../../../platform/deviceInfo';
import { failure } from '../../../testing/failure';
import { LOGIN_INFO_KEY, passwordCredentials } from '../../../testing/scriptedSignIn';
import { lastAnswers } from '../lastAnswers';
import { qrCodeCredentials, redirectCredentials } from './credentials';
import { SessionTransferKelvoraSSOAdapter } from './SessionTransferKelvoraSSOAdapter';
import type { QRCodeToken, SSOAdapter } from './SSOAdapter';
import { SSOEvent } from './ssoEvents';

vi.setConfig({ testTimeout: 30_000 });

const { demo, noa, steps } = DEMO_ACCOUNTS;

function submit(url: string, form: Record<string, string>): Promise<Response> {
  return fetch(url, { method: 'POST', body: new URLSearchParams(form), redirect: 'manual' });
}

function decide({ verificationUri, userCode }: QRCodeToken, form: Record<string, string>) {
  return submit(verificationUri, { user_code: userCode, ...form });
}

async function renew(sso: SSOAdapter): Promise<void> {
  const token = await sso.getToken();
  sso.invalidateToken(token);
  expect(await sso.getToken()).not.toBe(token);
}

describe.each([AuthenticationType.CredentialsAndQRCode, AuthenticationType.QRCodeOnly])('%s', (type) => {
  it('waits for the approval of its code, renews, stays signed in over a restart, and signs out', async () => {
    const { operator, start } = await deviceAtOperator(type);
    const sso = await start();
    const code = await sso.getQRCodeToken();
    const login = sso.login(qrCodeCredentials);
    const findPolls = () => operator.control.fetchRequests({ service: 'all', pathIncludes: '/token' });
    await expect.poll(async () => (await findPolls())[0]?.status, { timeout: 10_000 }).toBeGreaterThanOrEqual(400);
    await decide(code, { username: noa.username, password: noa.password });
    await login;
    await renew(sso);

    const restarted = await start();
    await restarted.login();
    expect(restarted.getUserDetails()).toMatchObject({ customerId: noa.id, name: 'noa' });
    await restarted.logout();
    await expect((await start()).login()).rejects.toMatchObject(failure('SSORefreshTokenUnauthorized'));
  });

  it.each([
    { what: 'turned away', error: 'SSOUnauthorized' },
    { what: 'declared expired', error: 'SSOTokenEndpointUnexpectedError' },
  ] as const)('withdraws a code that is $what', async ({ what, error }) => {
    const { operator, start } = await deviceAtOperator(type);
    const sso = await start();
    const onExpired = vi.fn();
    sso.on(SSOEvent.SSOQrCodeExpired, onExpired);
    const code = await sso.getQRCodeToken();
    await (what === 'turned away' ? decide(code, { decision: 'deny' }) : operator.control.expireDeviceCodes());

    await expect(sso.login(qrCodeCredentials)).rejects.toMatchObject(failure(error));
    expect(onExpired).toHaveBeenCalledOnce();
    expect((await sso.getQRCodeToken()).userCode).not.toBe(code.userCode);
  });
});

it("completes a television's sign-in from a phone, which keeps nothing of it", async () => {
  const { operator, storage, start } = await deviceAtOperator(AuthenticationType.CredentialsAndQRCode);
  const [television, phone] = [await start(), new SessionTransferKelvoraSSOAdapter()];
  const transfer = (userCode?: string, { username, password }: { username: string; password: string } = noa) =>
    phone.login({ ...passwordCredentials(username, password), userCode });

  await lastAnswers.open();
  const { userCode: expiredCode } = await television.getQRCodeToken();
  await operator.control.expireDeviceCodes();
  await television.stopLoginProcess();
  const { userCode } = await television.getQRCodeToken();
  await expect(transfer()).rejects.toMatchObject(failure('SSONoUserCode'));
  await expect(transfer('', { username: '', password: '' })).rejects.toMatchObject(failure('SSONoLoginParams'));
  await expect(transfer(userCode, steps)).rejects.toMatchObject(failure('SSOInvalidToken'));
  await expect(transfer(expiredCode)).rejects.toMatchObject(failure('SSOSessionTransferUnauthorized'));
  await expect(transfer('NOSUCHCODE')).rejects.toMatchObject(failure('SSOSessionTransferUnauthorized'));
  await operator.control.cause({ kind: 'status', status: 500, service: 'device-authorization-server', times: 1 });
  await expect(transfer(userCode)).rejects.toMatchObject(failure('SSOSessionTransferUnexpectedError'));
  expect([phone.isLoggedIn(), lastAnswers.notes?.size]).toEqual([false, 0]);

  // Begun first: the end of a transfer must not pass for a sign-out, which would void it.
  const login = television.login(qrCodeCredentials);
  expect(storage.items.has(LOGIN_INFO_KEY)).toBe(false);
  await transfer(userCode);
  await login;
  expect([television.getIdentity().id, phone.isLoggedIn()]).toEqual([noa.id, false]);
});

describe('further questions of the provider', () => {
  async function signInAnswering(answers: (string[] | 'cancel')[]) {
    const sso = await (await deviceAtOperator(AuthenticationType.CredentialsOnly)).start();
    const asked: unknown[] = [];
    sso.on(SSOEvent.SSOUserActionNeeded, ({ type, choices, onUserResponse, onUserCancel }) => {
      const answer = answers[asked.push([type, choices[0]?.label]) - 1] ?? 'cancel';
      if (answer === 'cancel') onUserCancel();
      else onUserResponse({ selectedChoices: answer });
    });
    await sso.login(passwordCredentials(steps.username, steps.password));
    return { sso, asked };
  }

  it('are put to the viewer one after the other', async () => {
    const { sso, asked } = await signInAnswering([['city flat'], ['films', 'live sport'], ['1234']]);
    expect(asked).toEqual([
      [0, 'City flat'],
      [1, 'Films'],
      [2, undefined],
    ]);
    expect(sso.getIdentity().id).toBe(steps.id);
    await renew(sso);
  });

  it.each([
    ['SSOCanceledByUser', 'cancel'],
    ['SSOInvalidToken', ['films', 'no such choice']],
  ] as const)('end the sign-in with %s on the answer %j', async (error, answer) => {
    const second = answer === 'cancel' ? answer : [...answer];
    await expect(signInAnswering([['city flat'], second, ['1234']])).rejects.toMatchObject(failure(error));
  });
});

describe('a set-top box', () => {
  async function startBox(serialNumber: string) {
    const device = await deviceAtOperator(AuthenticationType.SerialNumber);
    vi.spyOn(deviceInfo, 'getSerialNumber').mockReturnValue(serialNumber);
    return { ...device, sso: await device.start() };
  }

  it('signs in by its serial number, and afresh when the session service confirms a reset', async () => {
    const { operator, storage, sso } = await startBox('STB-1002');
    await sso.login(passwordCredentials(demo.username, demo.password));
    expect(sso.getIdentity().id).toBe(noa.id);
    const findRefreshToken = () => JSON.parse(storage.items.get(LOGIN_INFO_KEY) ?? '').refreshToken;
    const first = findRefreshToken();
    await renew(sso);
    expect(findRefreshToken()).toBe(first);

    await operator.control.resetBox('STB-1002');
    await operator.control.cause({
      kind: 'status',
      status: 500,
      service: 'sign-in',
      pathIncludes: '/reset/',
      times: 1,
    });
    await expect(renew(sso)).rejects.toMatchObject(failure('SSODeviceNotRegisteredOrAlreadyActivated'));
    await sso.getToken();
    expect(findRefreshToken()).not.toBe(first);

    await operator.control.expireTokens('accessAndRefresh');
    await expect(renew(sso)).rejects.toMatchObject(failure('SSOUnauthorized'));
  });

  it('is refused when the operator does not know it', async () => {
    const { sso } = await startBox('STB-0');
    await expect(sso.login()).rejects.toMatchObject(failure('SSODeviceNotRegisteredOrAlreadyActivated'));
  });
});

describe("the provider's own page", () => {
  const APPROVAL = { username: demo.username, password: demo.password };

  /** The viewer's part is played without a browser. `tamper` meddles with the request on its way. */
  async function startWithPage(form: Record<string, string>, tamper?: (query: URLSearchParams) => void) {
    const visit = vi.fn(async (address: string) => {
      const url = new URL(address);
      tamper?.(url.searchParams);
      const isSignIn = url.searchParams.has('response_type');
      const response = await (isSignIn ? submit(url.href, form) : fetch(url, { redirect: 'manual' }));
      return new URL(response.headers.get('location') ?? '').searchParams;
    });
    const systemBrowser = new CodeFlow({ resolveReturnAddress: () => 'http://localhost:8080/return', visit });
    const { operator, start } = await deviceAtOperator(AuthenticationType.ExternalDeepLink, { systemBrowser });
    return { operator, start, visit, sso: await start() };
  }

  it('is shown once, and again only to end the session', async () => {
    const { start, visit, sso } = await startWithPage(APPROVAL);
    await expect(sso.login()).rejects.toMatchObject(failure('SSONoCredentials'));
    await sso.login(redirectCredentials);
    const restarted = await start();
    await restarted.login();
    expect([restarted.getIdentity().id, visit.mock.calls.length]).toEqual([demo.id, 1]);

    await restarted.logout();
    await expect((await start()).login()).rejects.toMatchObject(failure('SSORefreshTokenUnauthorized'));
  });

  it('opens right after the press, for which all is at hand', async () => {
    const { operator, sso } = await startWithPage(APPROVAL, () => {
      throw new MWError(MWErrorType.SSOWindowBlocked);
    });
    const findRequests = () => operator.control.fetchRequests({ service: 'all', pathIncludes: 'openid-configuration' });
    await expect(sso.login()).rejects.toMatchObject(failure('SSONoCredentials'));
    await expect.poll(findRequests).toHaveLength(1);
    await expect(sso.login(redirectCredentials)).rejects.toMatchObject(failure('SSOWindowBlocked'));
    expect(await findRequests()).toHaveLength(1);
  });

  it.each([
    { what: 'the viewer declines', form: { decision: 'deny' }, error: 'SSOCanceledByUser' },
    { what: 'the state is not its own', changed: 'state', error: 'SSOTokenEndpointUnexpectedError' },
    { what: 'the code is bound to another key', changed: 'code_challenge', error: 'SSOTokenEndpointUnexpectedError' },
  ] as const)('signs nobody in when $what', async ({ form = APPROVAL, changed, error }) => {
    const { sso } = await startWithPage(form, (query) => changed && query.set(changed, 'x'.repeat(43)));
    await expect(sso.login(redirectCredentials)).rejects.toMatchObject(failure(error));
    expect([sso.isLoggedIn(), sso.isLoginPending()]).toEqual([false, false]);
  });
});

describe('two tabs at a provider that rotates its refresh tokens', () => {
  async function openTabs() {
    const { storage, start } = await deviceAtOperator(AuthenticationType.CredentialsOnly, {
      rotatesRefreshTokens: true,
    });
    const turns = new Mutex();
    Object.assign(storage, {
      fetchSharedItem: (key: string) => storage.getItem(key),
      holdTurn: () => turns.acquire().then(() => () => turns.unlock()),
    });
    const [first, second] = [await start(), await start()];
    await first.login(passwordCredentials(demo.username, demo.password));
    return { first, second, start };
  }

  it('renew in turns, also when they want to at once, without ending the session', async () => {
    const { first, second } = await openTabs();
    await second.login();
    for (const tab of [first, second, second, first]) await renew(tab);
    await Promise.all([renew(first), renew(second)]);
  });

  it('renew nothing for a viewer who has made way for another', async () => {
    const { first, second, start } = await openTabs();
    await second.login(passwordCredentials(noa.username, noa.password));
    await expect(renew(first)).rejects.toMatchObject(failure('SSONotLoggedIn'));
    await renew(second);

    const restarted = await start();
    await restarted.login();
    expect(restarted.getIdentity().id).toBe(noa.id);
  });
});
