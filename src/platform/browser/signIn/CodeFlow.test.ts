// @vitest-environment jsdom
import type { RequestListener } from 'node:http';
import { expect, it, vi } from 'vitest';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { serve } from '../../../testing/serve';
import { CodeFlow } from './CodeFlow';

// A 307 makes a client repeat the POST with its body, so following it would carry the code and the
// verifier to the second host. The exchange has to fail at the redirect instead, which surfaces as
// a failed network request.
it('hands the code and its proof to no host that a redirect names', async () => {
  const visitOther = vi.fn<RequestListener>((_, response) => void response.end('{}'));
  const otherHost = await serve(visitOther);
  const tokenEndpoint = await serve((_, response) => void response.writeHead(307, { location: otherHost }).end());
  const flow = new CodeFlow({
    resolveReturnAddress: (configured) => configured,
    // The state must be echoed from the requested address, otherwise the flow rejects the answer
    // before it ever reaches the token endpoint.
    visit: async (url) => new URLSearchParams({ code: 'SECRET', state: new URL(url).searchParams.get('state') ?? '' }),
  });

  const endpoints = { authorizationEndpoint: 'http://sso.test/', tokenEndpoint };
  const tokens = flow.authorize({ clientId: 'client', redirectUri: 'http://app.test/', endpoints, scopes: [] });
  await expect(tokens).rejects.toMatchObject({ type: MWErrorType.NetworkRequestFailed });
  expect(visitOther).not.toHaveBeenCalled();
});

it.each([
  { end: 'was not asked for', prompt: 'login' },
  { end: 'was refused a window', failure: MWErrorType.SSOWindowBlocked, prompt: 'login' },
  { end: 'has come', prompt: null },
])('asks who it is unless the session has ended, whose end $end', async ({ end, failure, prompt }) => {
  // The mark of an unended session lies in localStorage, so one left by the previous case would
  // make the first sign-in ask for a login.
  localStorage.clear();
  const prompts: (string | null)[] = [];
  const tokenEndpoint = await serve((_, response) => void response.end('{}'));
  const options = {
    clientId: 'client',
    redirectUri: 'http://app.test/',
    endpoints: {
      authorizationEndpoint: 'http://sso.test/in',
      endSessionEndpoint: 'http://sso.test/out',
      tokenEndpoint,
    },
    scopes: [],
  };
  const flow = new CodeFlow({
    resolveReturnAddress: (configured) => configured,
    async visit(url) {
      const { pathname, searchParams } = new URL(url);
      // An address without the parameter yields null, which stands for a sign-in that leaves the
      // choice to the provider.
      if (pathname === '/in') prompts.push(searchParams.get('prompt'));
      else if (failure) throw new MWError(failure);
      return new URLSearchParams({ code: 'code', state: searchParams.get('state') ?? '' });
    },
  });
  await flow.authorize(options);
  // A refused window rejects before the mark is removed. The rejection is swallowed here because
  // the next sign-in is what counts.
  if (end !== 'was not asked for') await flow.endSession(options).catch(() => {});
  await flow.authorize(options);
  // The first sign-in finds no mark and sets one. The second finds it and sends "login", unless
  // the session's end has removed it.
  expect(prompts).toEqual([null, prompt]);
});
