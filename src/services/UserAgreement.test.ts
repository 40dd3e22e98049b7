/*
 * Follows the agreement on webOS through a failed write and a successful one, using a fake storage
 * and a record of the notifications.
 */
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { UserAgreement } from './UserAgreement';
import { UserAgreementEvent } from './userAgreementEvents';

// Overrides a single flag and keeps the others as they are.
vi.mock('../platform/flags', async (original) => ({ ...(await original<object>()), isWebOS: true }));

it('asks on webOS until the agreement is stored, holds nobody up over that, and offers it to be kept', async () => {
  const { storage } = bindFakePlatform();
  const agreement = new UserAgreement();
  const heard: string[] = [];
  agreement.on(UserAgreementEvent.UidUsageAgreementRequired, () => heard.push('required'));
  agreement.on(UserAgreementEvent.UidUsageAgreementConfirmed, () => heard.push('confirmed'));

  // Only the first write fails. So the first confirmation is heard but not stored, the check after
  // it asks again, and the second confirmation is stored and found by the last check.
  vi.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('disk full'));
  await agreement.confirmUidUsageAgreement();
  await agreement.checkUidUsageAgreement();
  await agreement.confirmUidUsageAgreement();
  await agreement.checkUidUsageAgreement();
  expect(heard).toEqual(['confirmed', 'required', 'confirmed', 'confirmed']);
  expect(await agreement.getCrossLoginData()).toEqual([{ key: 'UserAgreement-uid', value: 'true' }]);
});
