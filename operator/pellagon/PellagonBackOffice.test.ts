import { expect, test } from 'vitest';
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { command } from '../../src/backoffice/pellagon/protocol/commands';
import { QdxAuthServiceName, QdxCustomDataKey, QdxError } from '../../src/backoffice/pellagon/protocol/vocabulary';
import { FACTORY_PIN, LICENCE_PATH } from '../deployment';
import { keyIdOf } from '../streams/Keyring';
import { signedInByCommand } from '../testing/commandClient';

test('a household has room for its devices alone, and each has a name of its own', async () => {
  const { ask, askPortal, deviceId, register } = await signedInByCommand({ username: 'family' });
  const { deviceID: second } = await register('PHONE');
  await register('TABLET');
  const name = (deviceID: string) => askPortal('setFriendlyName', { deviceID, friendlyName: 'Mine' });
  expect(await name(second)).toMatchObject({ httpStatus: 200 });
  const refused = await register('WATCH');
  expect(refused).toMatchObject({ message: 'Device Limit Reached', devices: { length: 3 } });
  expect(await name(refused.devices[0].deviceID)).toMatchObject({ httpStatus: 400 });

  await askPortal('removeCOAM', { deviceID: second });
  expect(await register('WATCH')).toMatchObject({ message: 'Success', account: 'account-1003' });
  await askPortal('removeCOAM', { deviceID: deviceId });
  expect(await ask(command('get_ratings_list'))).toMatchObject({ status: QdxError.NoSession });
});

test('without a session nothing is answered, and a lost one is opened anew with what the device keeps', async () => {
  const { ask, signIn, operator } = await signedInByCommand();
  const ratings = command('get_ratings_list');
  expect(await ask(ratings)).toMatchObject({ status: QdxError.Success });
  expect(await signIn()).toMatchObject({ status: QdxError.SessionExists });
  await operator.control.expireTokens();
  expect(await ask(ratings)).toMatchObject({ status: QdxError.NoSession });
  expect(await signIn()).toMatchObject({ status: QdxError.Success });
  expect(await ask(ratings)).toMatchObject({ status: QdxError.Success });
});

test('the profiles that are sent take the place of those that were stored', async () => {
  const { ask } = await signedInByCommand({ username: 'family' });
  const read = async () => (await ask(command('act_get_custom_data', QdxCustomDataKey.Profiles))).custom.profiles;
  const write = (...profiles: object[]) =>
    ask({ ...command('act_put_custom_data'), body: JSON.stringify({ profiles }) });

  const [main, , child] = await read();
  expect(child.attributes).toMatchObject({ IsPCEnabled: true, PCRatings: { PELLAGON: 'All, 7' } });
  const changed = { ...child, name: 'Robyn', attributes: { ...child.attributes, PCRatings: { PELLAGON: '12' } } };
  await write(main, changed, { id: 'new-one', name: 'Charlie', attributes: {} });
  const profiles = await read();
  expect(profiles.map(({ name }: { name: string }) => name)).toEqual(['Alex', 'Robyn', 'Charlie']);
  expect(profiles[0]).toEqual(main);
  expect(profiles[1].attributes.PCRatings).toEqual({ PELLAGON: '12' });
  await write(changed);
  expect((await read()).map(({ id }: { id: string }) => id)).toEqual([child.id]);
});

test('the factory PIN holds until the customer sets another', async () => {
  const { ask } = await signedInByCommand({ username: 'family' });
  const isValid = async (pin: string) => (await ask(command('act_validate_pin', pin))).isValidPin;
  expect([await isValid(FACTORY_PIN), await isValid('1234')]).toEqual([true, false]);
  expect((await ask(command('act_update_pin', '1234', '5678'))).status).not.toBe(QdxError.Success);
  await ask(command('act_update_pin', FACTORY_PIN, '5678'));
  expect([await isValid(FACTORY_PIN), await isValid('5678')]).toEqual([false, true]);
});

test('who has only the basics gets no token for recordings', async () => {
  const { ask } = await signedInByCommand({ username: 'basic' });
  expect(await ask(command('auth_token', QdxAuthServiceName.DrmToken))).toMatchObject({ status: QdxError.Success });
  const refused = await ask(command('auth_token', QdxAuthServiceName.NDvrService));
  expect(refused.auth).toBeUndefined();
});

test('a key is for who shows the tokens of the same household', async () => {
  const { ask, askPortal, deviceId, operator } = await signedInByCommand();
  const { channels } = await ask(command('tv_get_channels'));
  const { sourceSummary } = channels.find(({ id }: { id: string }) => id === 'channel-24');
  const [{ encKeyId: keyID }] = sourceSummary;
  const { sessionID: tokenID } = await askPortal('drmSessionToken', { deviceID: deviceId });
  const { auth } = await ask(command('auth_token', QdxAuthServiceName.DrmToken));
  const askForKey = async (token: string) => {
    const response = await fetch(`${operator.url}${LICENCE_PATH}?${new URLSearchParams({ keyID, tokenID })}`, {
      method: 'POST',
      headers: { [RequestHeadersKeys.XPellagonDrmToken]: token },
      body: JSON.stringify({ kids: [keyIdOf(keyID).toString('base64url')] }),
    });
    return response.status;
  };
  expect([await askForKey(auth.token), await askForKey('another')]).toEqual([200, 401]);
});
