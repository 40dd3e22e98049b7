import { expect, it } from 'vitest';
import { AccountDirectory } from './AccountDirectory';
import { DEMO_ACCOUNTS } from './accounts';

it('lets in everybody who is listed, which two accounts with one id would not', () => {
  const directory = new AccountDirectory();
  const isUnknown = ({ username, password }: { username: string; password: string }) =>
    directory.findByCredentials(username, password) === undefined;
  expect(Object.values(DEMO_ACCOUNTS).filter(isUnknown)).toEqual([]);
});
