/*
 * Checks which list fetchTestAccounts picks from a faked file, and what its errors say when there
 * is none to pick.
 */
import { expect, it } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { fetchTestAccounts } from './testAccounts';

const dana = { username: 'dana', password: 'sesame' };

/**
 * Platform and configuration must be bound before the call, which uses both. Every file is
 * searched for Corandel and, within it, Lab.
 */
function fetchFrom(file: ReturnType<typeof textResponse>) {
  bindFakePlatform().http.on('developer-accounts.json', file);
  const configuration = { zvffProfileName: 'Corandel', backOfficeCode: 'Lab', httpRequestTimeout: 1000 };
  bindFakeMiddleware({ configuration });
  return fetchTestAccounts();
}

it('finds those of the back office in force', async () => {
  // The other profile has a Lab as well, an empty one, so a mix-up of profiles would fail here.
  const file = { Corandel: { Prod: [], Lab: [dana] }, Other: { Lab: [] } };
  expect(await fetchFrom(jsonResponse(file))).toEqual([dana]);
});

it.each([
  ['only another back office', jsonResponse({ Corandel: { Prod: [dana] } }), 'Lab: expected a list'],
  ['a broken file', textResponse('{"password":sesame'), 'developer-accounts.json: expected a record'],
])('with %s says what is missing, and no password', async (_, file, message) => {
  // Capturing starts before the fetch, so that what is logged on the way counts too.
  const logged = captureLog();
  await expect(fetchFrom(file)).rejects.toMatchObject({ message });
  expect(logged()).not.toContain('sesame');
});
