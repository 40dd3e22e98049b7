/*
 * Puts the account actions to work on an opened back office and looks at both sides of it: the
 * answer a client gets, and the household that has been changed. The household is account-1001, or
 * the one of the user 'family' where devices are removed. Each test opens its own, and its steps
 * build on one another.
 */
import { expect, it } from 'vitest';
import type { Question } from '../../../src/backoffice/xml/QuorinRequest';
import {
  createActionQuery,
  createActionsQuery,
  createRootActionQuery,
  createRootRelationQuery,
} from '../../../src/backoffice/xml/transport/documents';
import { openXmlBackOffice } from '../../testing/xmlBackOffice';

it('lets only the household itself ask, on one of its devices', async () => {
  const { ask } = await openXmlBackOffice();
  // The query stays the same and the identity alone changes, so each refusal must come from the
  // check of that identity.
  const asked =
    (identity: object): Question =>
    (facts) =>
      createRootRelationQuery(facts, { identity, relationName: 'Customers', query: {} });
  await expect(ask(asked({ CustomerId: 'account-1002' }))).rejects.toMatchObject({ errorCode: 'ECommon.InvalidAlias' });
  await expect(ask(asked({ ProfileId: 'account-1002-main' }))).rejects.toMatchObject({
    errorCode: 'ECommon.InvalidAlias',
  });
  await expect(ask(asked({ CpeId: 'radio' }))).rejects.toMatchObject({ errorCode: 'EInvalidSTBId' });
});

it('changes a profile for both protocols', async () => {
  const { ask, household } = await openXmlBackOffice();
  const name = { Name: 'Kit' };
  const made = await ask((facts) =>
    createRootActionQuery(facts, { actionName: 'AddProfileToCustomer', args: name, options: { props: 'Name' } }),
  );
  // The id is made by the household, and the later changes address the profile by it.
  expect(made).toEqual({ Profile: { id: 'account-1001-profile-1', ...name } });
  const change = (actionName: string, args: Record<string, string>) =>
    ask((facts) =>
      createActionQuery(facts, { actionName, resourceType: 'Profile', resourceId: 'account-1001-profile-1', args }),
    );
  await change('Update', { Pin: '9876', Language: 'he' });
  // All named properties are sent as texts. 'false' has to become a boolean and the ratings an
  // object, while ProfileAuthentication is no setting at all: it ends up as requiresPin.
  await change('AddNamedProperties', {
    IsChildProfile: 'false',
    PCRatings: '{"CRB":"7"}',
    ProfileAuthentication: 'ProfilePinRequired',
  });
  await change('SetAudioLanguagePreferences', { AudioLanguagePreference: 'en' });
  const profile = household.profiles.get('account-1001-profile-1');
  expect(profile).toMatchObject({ pin: '9876', json: { name: 'Kit', requiresPin: true } });
  // Equality is strict about extra keys, so this also shows that neither the pin nor
  // ProfileAuthentication has slipped in among the attributes.
  expect(profile?.json.attributes).toEqual({
    UILanguage: 'he',
    AudioLanguage: 'en',
    IsChildProfile: false,
    PCRatings: { CRB: '7' },
  });
});

it('removes all devices or none', async () => {
  const { ask, household } = await openXmlBackOffice({ username: 'family' });
  // Each is awaited before the next is sent, which makes the order tv, a, b below certain.
  for (const CpeId of ['a', 'b'])
    await ask((facts) =>
      createRootActionQuery(facts, { actionName: 'AddCpeToCustomer', args: { CpeId, Name: CpeId } }),
    );
  const remove = (...resources: string[]) =>
    ask((facts) => createActionsQuery(facts, { actionName: 'Delete', resourceType: 'Cpe', resources }));
  // Three removals are more than are left, though two would do. That the list is still whole
  // afterwards shows that the refusal came before the first removal.
  await expect(remove('a', 'b', 'tv')).rejects.toThrow('no available mutations left');
  expect([...household.devices.keys()]).toEqual(['tv', 'a', 'b']);
  expect(await remove('a', 'b')).toEqual({});
  expect([...household.devices.keys()]).toEqual(['tv']);
});
