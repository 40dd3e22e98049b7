import { mw } from '../../core/mw';
import type { BackOfficeAdapter } from '../core/BackOfficeAdapter';
import { BOEvent } from '../core/backOfficeEvents';
import { boProxy } from '../core/boProxy';
import { defaultMaxRetries } from '../core/http/RetryManager';
import { waitForUserActionIfNeeded } from '../core/session';
import { Vrx8Api } from '../transport/Vrx8Api';
import { Vrx8Requester } from '../transport/Vrx8Requester';

export const retryParams = {
  maxRetries: (error: unknown) => defaultMaxRetries(error, mw.configuration.ssoTokenMaxRetries),
};

/** It has no address yet: the sign-in tells it. */
export function createAuthenticatedRequester(adapter: Pick<BackOfficeAdapter, 'notify'>): Vrx8Requester {
  return new Vrx8Requester({
    retryParams,
    tenant: mw.configuration.environment.Tenant,
    useSSOToken: true,
    publicEndpoints: Vrx8Api.publicEndpoints,
    onInvalidateAuthorization: (token) => boProxy.sso.invalidateToken(token),
    onServiceUnauthorized: (error) => adapter.notify(BOEvent.BOUnauthorized, error),
    onServiceUnavailable: (error) => adapter.notify(BOEvent.BOUnavailable, error),
    onBOUserActionRequired: (error) => waitForUserActionIfNeeded(error, adapter),
  });
}

export function createUnauthenticatedRequester(): Vrx8Requester {
  const { BOURL, Tenant } = mw.configuration.environment;
  return new Vrx8Requester({ retryParams, url: BOURL, tenant: Tenant });
}
