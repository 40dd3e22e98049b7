/*
 * Checks signing in over HTTP, as a visiting client sees it: by password, by a code approved on
 * another device, by renewal, and what is refused. Each test arrives as a Visitor of its own and
 * judges an access token by whether a back office call accepts it. Several tests go on from the
 * tokens of an earlier step, so the order of their steps matters.
 */
import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../accounts';
import type { Tokens } from '../testing/Visitor';
import { Visitor } from '../testing/Visitor';

/**
 * The profiles call stands for any call that needs a sign-in: 200 means that the token is
 * accepted, 401 that it is not. The token stays set on the visitor afterwards.
 */
async function backOfficeStatus(visitor: Visitor, accessToken: string): Promise<number> {
  visitor.accessToken = accessToken;
  return (await visitor.send('accounts', 'accounts/profiles')).status;
}

it('signs in, tells who it is, renews and ends that one session, without a word on the console', async () => {
  // The spies are in place before the operator starts, so anything it prints while starting counts
  // too.
  const printed = (['info', 'warn', 'error'] as const).map((level) => vi.spyOn(console, level));
  const visitor = await Visitor.arrive();
  const otherDevice = await visitor.signIn(DEMO_ACCOUNTS.noa);
  const first = await visitor.signIn(DEMO_ACCOUNTS.noa);

  // The middle part of a JWT holds its claims. They are only decoded here, as a client would do
  // it, without checking the signature.
  const claims = JSON.parse(Buffer.from(first.access_token.split('.')[1] ?? '', 'base64url').toString());
  expect(claims.accountId).toBe(DEMO_ACCOUNTS.noa.id);
  const userInfo = await visitor.post('userinfo', {}, `Bearer ${first.access_token}`);
  expect(await userInfo.json()).toMatchObject({ accountId: DEMO_ACCOUNTS.noa.id, username: 'noa' });

  const { access_token, refresh_token }: Tokens = await (await visitor.renew(first)).json();
  expect(await backOfficeStatus(visitor, access_token)).toBe(200);

  expect((await visitor.post('end_session', { refresh_token }, `Bearer ${access_token}`)).status).toBe(200);
  // The session was ended with the renewed tokens, yet the first access token, from the same
  // sign-in, must stop working too.
  expect(await backOfficeStatus(visitor, first.access_token)).toBe(401);
  expect(await (await visitor.renew(first)).json()).toMatchObject({ error: 'invalid_grant' });
  // Same account, but a separate sign-in, which has to survive.
  expect(await backOfficeStatus(visitor, otherDevice.access_token)).toBe(200);
  expect(printed.flatMap((spy) => spy.mock.calls)).toEqual([]);
});

// Each row has one thing wrong and the rest right, so the error names what was refused: the
// customer's password or the client's own secret.
it.each([
  { wrong: 'password', password: 'nope', authorization: undefined, error: 'invalid_grant' },
  { wrong: 'client', password: 'demo', authorization: `Basic ${btoa('zorvan-client:nope')}`, error: 'invalid_client' },
])('answers 401 to a wrong $wrong', async ({ password, authorization, error }) => {
  const visitor = await Visitor.arrive();
  const response = await visitor.post('token', { username: 'demo', password, grant_type: 'password' }, authorization);
  expect([response.status, (await response.json()).error]).toEqual([401, error]);
});

it('keeps a device waiting until its code is approved with the right password, or denied', async () => {
  const visitor = await Visitor.arrive();
  const askForCode = async () => (await visitor.post('device_authorization', { scope: 'openid' })).json();
  const poll = async ({ device_code }: { device_code: string }) => {
    const grant_type = 'urn:ietf:params:oauth:grant-type:device_code';
    const form = { client_id: visitor.environment.SSOClientId, device_code, grant_type, scope: 'openid profile' };
    return (await visitor.post('token', form, '')).json();
  };
  const decide = (code: { verification_uri: string; user_code: string }, form: Record<string, string>) =>
    fetch(code.verification_uri, { method: 'POST', body: new URLSearchParams({ user_code: code.user_code, ...form }) });

  const code = await askForCode();
  // The page shows the code without its hyphen.
  expect(await (await fetch(code.verification_uri_complete)).text()).toContain(code.user_code.replace('-', ''));
  // A wrong password must not use up the code: the device goes on waiting, and the right password
  // below still approves it.
  await decide(code, { username: 'demo', password: 'nope' });
  expect(await poll(code)).toMatchObject({ error: 'authorization_pending' });

  await decide(code, { username: 'demo', password: 'demo' });
  const tokens: Tokens = await poll(code);
  expect(await backOfficeStatus(visitor, tokens.access_token)).toBe(200);
  expect((await visitor.renew(tokens)).status).toBe(200);

  // The first code has already been exchanged for tokens, so the denial needs a new one.
  const unwanted = await askForCode();
  await decide(unwanted, { decision: 'deny' });
  expect(await poll(unwanted)).toMatchObject({ error: 'access_denied' });
});

it('lets tokens expire on request: first the access token, then the refresh token too', async () => {
  const visitor = await Visitor.arrive();
  const tokens = await visitor.signIn();

  // Without an argument only access tokens expire, so the refresh token from the same sign-in must
  // still work.
  await visitor.operator.control.expireTokens();
  expect(await backOfficeStatus(visitor, tokens.access_token)).toBe(401);
  const renewed: Tokens = await (await visitor.renew(tokens)).json();
  expect(await backOfficeStatus(visitor, renewed.access_token)).toBe(200);

  // Here the refresh token goes too, and only a new sign-in would help.
  await visitor.operator.control.expireTokens('accessAndRefresh');
  expect(await backOfficeStatus(visitor, renewed.access_token)).toBe(401);
  expect(await (await visitor.renew(renewed)).json()).toMatchObject({ error: 'invalid_grant' });
});

// Both visitors have the same kind of operator, but each AccessTokenSeal draws a random key, so a
// JWT signed by the neighbour's does not verify here. The refresh token is equally unknown and
// gets a 400.
it("does not take another operator's tokens", async () => {
  const [visitor, neighbour] = [await Visitor.arrive(), await Visitor.arrive()];
  const tokens = await neighbour.signIn();
  expect(await backOfficeStatus(visitor, tokens.access_token)).toBe(401);
  expect((await visitor.renew(tokens)).status).toBe(400);
});
