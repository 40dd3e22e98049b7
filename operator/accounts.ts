import type { Rating } from './catalogue/assets';
import type { Language } from './language';
import type { Situation } from './shop/situations';

export interface Account {
  readonly id: string;
  readonly username: string;
  readonly password: string;
  readonly email: string;
  /** Of the account's main profile. */
  readonly profileName: string;
  readonly language: Language;
  /** The right password is followed by further questions. */
  readonly hasAuthorizationSteps?: boolean;
  /** The operator's consents came after the sign-up. Until one is answered, its answers are "not found". */
  readonly hasNewConsents?: boolean;
  /** With any of them, the main profile asks for the PIN. */
  readonly furtherProfiles?: readonly {
    readonly name: string;
    readonly ratingLimit?: Rating | typeof WITHDRAWN_RATING;
    readonly pin?: string;
  }[];
  /** Nothing that it holds opens a channel. */
  readonly hasNoChannels?: boolean;
  /** Nobody has switched parental control on. Elsewhere even the main profile has it. */
  readonly hasNoLimits?: boolean;
  /** The main profile begins with 60 entries on its watch list and 40 films half-way. */
  readonly hasLists?: boolean;
  /** What it holds where the operator sells. Without one, its customer has never subscribed. */
  readonly subscription?: Situation;
  /** It has 40 orders of the last two years, and two films to watch, where the operator sells any. */
  readonly hasOrders?: boolean;
  /** From Pellagon's services it gets live television and films, and nothing that needs a recording. */
  readonly isBasic?: boolean;
  /** They keep no profile of it until a client stores one. */
  readonly hasNoStoredProfiles?: boolean;
  /** They add the profiles that a client stores to those that they have. Of other accounts they forget what isn't sent. */
  readonly keepsAllProfiles?: boolean;
  /** Those services know only the PIN that they began with, until the customer sets another. */
  readonly hasFactoryPin?: boolean;
  /** The XML back office knows no PIN of its first profile, until the customer sets one. */
  readonly hasNoPin?: boolean;
  /** It doesn't say which profile is the main one either. */
  readonly namesNoMainProfile?: boolean;
  /** Without them any number of devices may register: each fresh browser profile is one. */
  readonly limits?: { readonly devices: number; readonly deviceRemovals: number; readonly streams: number };
}

/** What the lowest one was called when some profiles chose it. */
const WITHDRAWN_RATING = 'Everybody';

/** On one account. */
export const MOST_PROFILES = 5;

/** The PIN for profiles and the one for purchases, until the viewer changes them. */
export const DEMO_PIN = '1234';

/** Known to the local operator alone, which listens on loopback only. */
export const DEMO_ACCOUNTS = {
  demo: {
    id: 'account-1001',
    username: 'demo',
    password: 'demo',
    email: 'demo@example.com',
    profileName: 'Demo',
    subscription: 'active',
    language: 'en',
    hasOrders: true,
  },
  noa: {
    id: 'account-1002',
    username: 'noa',
    password: 'noa',
    email: 'noa@example.com',
    profileName: 'נועה',
    subscription: 'active',
    language: 'he',
  },
  family: {
    id: 'account-1003',
    username: 'family',
    password: 'family',
    email: 'family@example.com',
    profileName: 'Alex',
    subscription: 'active',
    language: 'en',
    furtherProfiles: [{ name: 'Sam' }, { name: 'Robin', ratingLimit: '7' }],
    hasFactoryPin: true,
    limits: { devices: 3, deviceRemovals: 2, streams: 2 },
  },
  collector: {
    id: 'account-1004',
    username: 'collector',
    password: 'collector',
    email: 'collector@example.com',
    profileName: 'Kim',
    subscription: 'active',
    language: 'en',
    hasLists: true,
    hasNoLimits: true,
  },
  pins: {
    id: 'account-1005',
    username: 'pins',
    password: 'pins',
    email: 'pins@example.com',
    profileName: 'Noor',
    subscription: 'active',
    language: 'en',
    furtherProfiles: [
      { name: 'Ben', pin: '4321' },
      { name: 'Mila', ratingLimit: WITHDRAWN_RATING },
    ],
  },
  basic: {
    id: 'account-1006',
    username: 'basic',
    password: 'basic',
    email: 'basic@example.com',
    profileName: 'Jo',
    subscription: 'active',
    language: 'en',
    isBasic: true,
    hasNoStoredProfiles: true,
    keepsAllProfiles: true,
  },
  newcomer: {
    id: 'account-1007',
    username: 'newcomer',
    password: 'newcomer',
    email: 'newcomer@example.com',
    profileName: 'Lou',
    subscription: 'active',
    language: 'en',
    hasNoPin: true,
    namesNoMainProfile: true,
  },
  shared: {
    id: 'account-1008',
    username: 'shared',
    password: 'shared',
    email: 'shared@example.com',
    profileName: 'Toni',
    subscription: 'active',
    language: 'en',
    furtherProfiles: [{ name: 'Uli', ratingLimit: '7' }],
    hasNoLimits: true,
    hasNoPin: true,
    namesNoMainProfile: true,
  },
  onlooker: {
    id: 'account-1009',
    username: 'onlooker',
    password: 'onlooker',
    email: 'onlooker@example.com',
    profileName: 'Max',
    language: 'en',
    hasNoChannels: true,
  },
  steps: {
    id: 'account-1090',
    username: 'steps',
    password: 'steps',
    email: 'steps@example.com',
    profileName: 'Steps',
    subscription: 'active',
    language: 'en',
    hasAuthorizationSteps: true,
    hasNewConsents: true,
  },
  lapsed: subscriber('account-1011', 'lapsed'),
  grace: subscriber('account-1012', 'grace'),
  slip: subscriber('account-1013', 'slip'),
  cash: {
    ...subscriber('account-1014', 'cash'),
    hasNoLimits: true,
    furtherProfiles: [{ name: 'Mika', ratingLimit: '7' }],
  },
} as const satisfies Record<string, Account>;

/** Named like what has become of the subscription. */
function subscriber(id: string, name: 'grace' | 'lapsed' | 'slip' | 'cash'): Account {
  return {
    id,
    username: name,
    password: name,
    email: `${name}@example.com`,
    profileName: 'Ari',
    language: 'en',
    subscription: name,
  };
}
