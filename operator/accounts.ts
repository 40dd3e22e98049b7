import type { Language } from './language';

export interface Account {
  readonly id: string;
  readonly username: string;
  readonly password: string;
  readonly email: string;
  /** Of the account's one profile. */
  readonly profileName: string;
  readonly language: Language;
  /** The right password is followed by further questions. */
  readonly hasAuthorizationSteps?: boolean;
}

/** Known to the local operator alone, which listens on loopback only. */
export const DEMO_ACCOUNTS = {
  demo: {
    id: 'account-1001',
    username: 'demo',
    password: 'demo',
    email: 'demo@example.com',
    profileName: 'Demo',
    language: 'en',
  },
  noa: {
    id: 'account-1002',
    username: 'noa',
    password: 'noa',
    email: 'noa@example.com',
    profileName: 'נועה',
    language: 'he',
  },
  steps: {
    id: 'account-1090',
    username: 'steps',
    password: 'steps',
    email: 'steps@example.com',
    profileName: 'Steps',
    language: 'en',
    hasAuthorizationSteps: true,
  },
} as const satisfies Record<string, Account>;

export function findAccountById(id: string): Account | undefined {
  return Object.values(DEMO_ACCOUNTS).find((account) => account.id === id);
}

export function findAccountByCredentials(username: unknown, password: unknown): Account | undefined {
  return Object.values(DEMO_ACCOUNTS).find((account) => account.username === username && account.password === password);
}
