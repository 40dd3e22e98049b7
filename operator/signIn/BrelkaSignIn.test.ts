/*
 * Runs the middleware against an operator with the Brelka sign-in and follows one device through
 * expired sessions.
 */
import { expect, it } from 'vitest';
import { boProxy } from '../../src/backoffice/core/boProxy';
import { mw } from '../../src/core/mw';
import { middlewareAtOperator } from '../testing/middlewareAtOperator';

it('signs in, knows the device again, and keeps both PINs over a session that has run out', async () => {
  const { control } = await middlewareAtOperator({ signInService: 'Brelka' });
  const { sso } = boProxy;
  const deviceId = sso.getDevicePublicId();
  await control.expireTokens();
  // The session has just run out, so this call succeeds only if the middleware signs in again by
  // itself.
  await mw.customer.work.run((work) => work.setPurchasePin('4321'));
  expect(sso.getDevicePublicId()).toBe(deviceId);
  await sso.setMasterPin('9876');
  await sso.renewToken();
  await sso.verifyPurchasePin('4321');
  expect(sso.getMasterPin()).toBe('9876');
  // Now nothing is left to renew with.
  await control.expireTokens('accessAndRefresh');
  await expect(sso.renewToken()).rejects.toThrow();
});
