import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtPellagonOperator, signedInAtXmlOperator } from '../../../../operator/testing/adapterAtOperator';

it.each([
  { backOffice: 'XML', signIn: signedInAtXmlOperator },
  { backOffice: 'Pellagon', signIn: signedInAtPellagonOperator },
])('with the $backOffice back office asks only once for what the content service refuses', async ({ signIn }) => {
  const { adapter, control } = await signIn(DEMO_ACCOUNTS.demo);
  const avatars = { service: 'cms', endpoint: 'getAvatars' } as const;
  await control.cause({ kind: 'status', status: 401, ...avatars });
  await expect(adapter.getAvatars()).rejects.toThrow();
  expect(await control.fetchRequests(avatars)).toHaveLength(1);
});
