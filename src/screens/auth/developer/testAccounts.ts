import { httpFetch } from '../../../backoffice/core/http/httpFetch';
import { mw } from '../../../core/mw';
import { readEach, readRecord } from '../../../core/wire';

export interface TestAccount {
  readonly username: string;
  readonly password: string;
}

/** Never part of a build. Who serves it beside the page, as `npm run dev` does, decides who may read the passwords. */
const FILE = 'developer-accounts.json';

/** Those for the profile of the settings and the back office that are in force. */
export async function fetchTestAccounts(): Promise<TestAccount[]> {
  const { zvffProfileName, backOfficeCode } = mw.configuration;
  const response = await httpFetch(FILE, {}, { secret: true });
  const profiles = readRecord(parse(await response.text()), FILE);
  const backOffices = readRecord(profiles.fields[zvffProfileName], zvffProfileName);
  return readEach(backOffices.fields[backOfficeCode], backOfficeCode, (item) => {
    const account = readRecord(item, 'account');
    return { username: account.text('username'), password: account.text('password') };
  });
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // The parser's own error quotes the text, and the log would have the passwords.
    return undefined;
  }
}
