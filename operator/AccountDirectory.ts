import type { Account } from './accounts';
import { DEMO_ACCOUNTS, DEMO_PIN } from './accounts';
import { FACTORY_PIN_FOR_VIEWERS } from './deployment';
import type { JsonRecord } from './server/request';

/** An account as it stands now, with what its customer can change. */
export interface AccountRecord extends Account {
  password: string;
  email: string;
  firstName: string;
  surname: string;
  pin: string;
  purchasePin: string;
  hasFactoryPin?: boolean;
  hasNoPin?: boolean;
  hasNoStoredProfiles?: boolean;
  address: JsonRecord;
  /** What this operator asks beyond the usual. */
  attributes: JsonRecord;
  isActivated: boolean;
  isRegistrationComplete: boolean;
}

const FIRST_NEW_ACCOUNT_NUMBER = 2001;

/** The accounts of one operator, which its sign-in service and its back office share. */
export class AccountDirectory {
  private readonly records = new Map<string, AccountRecord>();
  private nextNumber = FIRST_NEW_ACCOUNT_NUMBER;

  constructor() {
    for (const account of Object.values(DEMO_ACCOUNTS)) this.add(account, true);
  }

  findById(id: unknown): AccountRecord | undefined {
    return this.find((account) => account.id === id);
  }

  /** Also one that may not sign in yet. */
  findByCredentials(username: unknown, password: unknown): AccountRecord | undefined {
    return this.find((account) => account.username === username && account.password === password);
  }

  find(isWanted: (account: AccountRecord) => boolean): AccountRecord | undefined {
    return [...this.records.values()].find(isWanted);
  }

  register(account: Omit<Account, 'id'>): AccountRecord {
    return this.add({ ...account, id: `account-${this.nextNumber++}` }, false);
  }

  /** Its tokens stop working, since they name nobody any more. */
  delete(account: AccountRecord): void {
    this.records.delete(account.id);
  }

  private add(account: Account, isEstablished: boolean): AccountRecord {
    const record = createRecord(account, isEstablished);
    this.records.set(record.id, record);
    return record;
  }
}

export const GUEST_ID = 'guest';

/** For all that is asked without a sign-in, so nobody can sign in to it. */
export function createGuestAccount(): AccountRecord {
  return createRecord(
    { id: GUEST_ID, username: '', password: '', email: '', profileName: 'Guest', language: 'en' },
    true,
  );
}

function createRecord(account: Account, isEstablished: boolean): AccountRecord {
  const pin = isEstablished ? DEMO_PIN : FACTORY_PIN_FOR_VIEWERS;
  return {
    ...account,
    firstName: isEstablished ? account.profileName : '',
    surname: '',
    pin,
    purchasePin: pin,
    address: {},
    attributes: {},
    isActivated: isEstablished,
    isRegistrationComplete: isEstablished,
  };
}
