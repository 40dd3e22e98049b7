import { durationToMs } from '../../src/core/duration';
import type { Text } from '../language';
import { text } from '../language';
import type { Plan, PlanProduct } from './products';

/** A group of plans, of which a customer has one at a time. */
export interface Subscription {
  readonly id: number;
  readonly name: Text;
  readonly description: Text;
  /** Without it there is no access to the service. It answers to "main", too. */
  readonly isMain?: boolean;
  /** ISO 8601 durations, as that of a plan. */
  readonly gracePeriod: string;
  readonly suspensionPeriod: string;
}

const PERIODS = { gracePeriod: 'P7D', suspensionPeriod: 'P30D' };

export const SUBSCRIPTIONS: readonly Subscription[] = [
  {
    ...PERIODS,
    id: 1,
    name: text('Corandel', 'קורנדל'),
    description: text('Sixty channels, and films for every evening.', 'שישים ערוצים, וסרטים לכל ערב.'),
    isMain: true,
  },
  {
    ...PERIODS,
    id: 2,
    name: text('Sport', 'ספורט'),
    description: text('Every match, live.', 'כל המשחקים, בשידור חי.'),
  },
  {
    ...PERIODS,
    id: 3,
    name: text('Little ones', 'לקטנטנים'),
    description: text('Series without end.', 'סדרות בלי סוף.'),
  },
];

const SMALL = text('One screen at a time.', 'צפייה במסך אחד בכל פעם.');
const MIDDLE = text('Two screens, and catch-up.', 'שני מסכים, וצפייה חוזרת.');
const LARGE = text('Four screens, catch-up and downloads.', 'ארבעה מסכים, צפייה חוזרת והורדות.');
const MONTH = 'P1M';
const YEAR = 'P1Y';

export const MIDDLE_PLAN = plan(202, text('Middle', 'בינוני'), MIDDLE, [12.99, 13.99], main(2, MONTH));
export const SMALL_PLAN = plan(201, text('Small', 'קטן'), SMALL, [7.99, 8.99], main(1, MONTH));
export const FREE_PLAN = plan(208, text('Free', 'חינם'), text('With adverts.', 'עם פרסומות.'), [0], main(1, MONTH));

export const PLANS: readonly PlanProduct[] = [
  SMALL_PLAN,
  MIDDLE_PLAN,
  plan(203, text('Large', 'גדול'), LARGE, [17.99], main(3, MONTH)),
  plan(204, text('Small', 'קטן'), SMALL, [79.9], main(1, YEAR)),
  plan(205, text('Middle', 'בינוני'), MIDDLE, [129.9], main(2, YEAR)),
  plan(206, text('Large', 'גדול'), LARGE, [179.9], main(3, YEAR)),
  plan(207, text('Thirty days', 'שלושים יום'), text('It ends by itself.', 'מסתיים מעצמו.'), [9.99], {
    ...main(1, 'P30D'),
    isNonRecurring: true,
  }),
  FREE_PLAN,
  {
    ...plan(211, text('Sport', 'ספורט'), text('Five more channels.', 'חמישה ערוצים נוספים.'), [4.99], {
      subscriptionId: 2,
      level: 1,
      billingPeriod: MONTH,
    }),
    channelIds: [20, 25, 32, 61, 93].map((number) => `channel-${number}`),
  },
  plan(221, text('Little ones', 'לקטנטנים'), text('Nothing above the age of 7.', 'הכול עד גיל 7.'), [2.99], {
    subscriptionId: 3,
    level: 1,
    billingPeriod: MONTH,
  }),
];

export function findSubscription(id: string): Subscription | undefined {
  return SUBSCRIPTIONS.find((known) => `${known.id}` === id || (known.isMain && id === 'main'));
}

/** By its fixed length: a month has 30 days. */
export function periodMsOf({ plan }: PlanProduct): number {
  return durationToMs(plan.billingPeriod);
}

function main(level: number, billingPeriod: string): Plan {
  return { subscriptionId: 1, level, billingPeriod };
}

/** In euros, and perhaps in dollars. */
function plan(
  id: number,
  title: Text,
  description: Text,
  [euros, dollars]: readonly [number, number?],
  plan: Plan,
): PlanProduct {
  const prices = [
    { amount: euros, currency: 'EUR' } as const,
    ...(dollars ? [{ amount: dollars, currency: 'USD' } as const] : []),
  ];
  return { id, title, description, prices, assetIds: [], plan };
}
