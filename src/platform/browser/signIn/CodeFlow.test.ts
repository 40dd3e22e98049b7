import type { RequestListener } from 'node:http';
import { expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { serve } from '../../../testing/serve';
import { CodeFlow } from './CodeFlow';

it('hands the code and its proof to no host that a redirect names', async () => {
  const visitOther = vi.fn<RequestListener>((_, response) => void response.end('{}'));
  const otherHost = await serve(visitOther);
  const tokenEndpoint = await serve((_, response) => void response.writeHead(307, { location: otherHost }).end());
  const flow = new CodeFlow({
    resolveReturnAddress: (configured) => configured,
    visit: async (url) => new URLSearchParams({ code: 'SECRET', state: new URL(url).searchParams.get('state') ?? '' }),
  });

  const endpoints = { authorizationEndpoint: 'http://sso.test/', tokenEndpoint };
  const tokens = flow.authorize({ clientId: 'client', redirectUri: 'http://app.test/', endpoints, scopes: [] });
  await expect(tokens).rejects.toMatchObject({ type: MWErrorType.NetworkRequestFailed });
  expect(visitOther).not.toHaveBeenCalled();
});
