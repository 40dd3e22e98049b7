import { expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { Device } from '../../../model/account/Device';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';

it.each([
  ['accepted', jsonResponse({ 'zorvan-eula': { version: '3', status: 'Accept' } }), '3'],
  ['rejected', jsonResponse({ 'zorvan-eula': { version: '3', status: 'Reject' } }), undefined],
  ['never asked for', jsonResponse({}, 404), undefined],
])("tells the main profile's licence agreement when it was %s", async (_, consents, acceptedEULAVersion) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('accounts/profiles', jsonResponse([{ id: 1 }, { id: 2, main: true }])).on('consent/2', consents);
  expect(await adapter.getCustomer()).toMatchObject({
    externalId: 'account',
    defaultProfileId: '2',
    acceptedEULAVersion,
    consentsInfo: [{ name: 'zorvan-eula', accepted: acceptedEULAVersion !== undefined }],
  });
});

it('has no customer without a main profile', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('accounts/profiles', jsonResponse([{ id: 1 }]));
  await expect(adapter.getCustomer()).rejects.toMatchObject({ type: MWErrorType.LoginError });
});

it("answers the whole account, with the operator's own groups of fields", async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const account = {
    email: 'lee@example.com',
    hasNews: false,
    address: { city: 'Oslo' },
    attributes: { floors: [1, 2] },
  };
  http.on('accounts', jsonResponse(account));
  expect(await adapter.getAccount()).toEqual(account);
});

it.each([
  [403, MWErrorType.TooManyDevices],
  [500, MWErrorType.FailedToRegisterNewDevice],
])('tells why a device was not registered with status %i', async (status, type) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('devices', jsonResponse({}, status));
  await expect(adapter.registerDevice(new Device('tv', 'Living room'))).rejects.toMatchObject({ type });
});
