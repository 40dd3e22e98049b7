import type { Film } from '../catalogue/assets';
import type { FilterId } from '../catalogue/filters';
import { HOUR_MS } from '../catalogue/time';
import type { Text } from '../language';
import { text } from '../language';

export interface Price {
  readonly amount: number;
  /** Not every operator names one. */
  readonly currency: 'EUR' | 'ILS' | 'USD' | '';
  /** The only one that can pay it. */
  readonly paymentMethodId?: string;
}

export interface Plan {
  readonly subscriptionId: number;
  readonly level: number;
  readonly billingPeriod: string;
  /** It ends with its one period. */
  readonly isNonRecurring?: boolean;
}

export interface Product {
  readonly id: number;
  readonly title: Text;
  readonly description: Text;
  /** Most have one. */
  readonly prices: readonly Price[];
  readonly assetIds: readonly string[];
  /** Lists what it holds, where that is more than one title. */
  readonly filterId?: FilterId;
  /** They come with it: it is a package of channels, or a plan that has more of them. */
  readonly channelIds?: readonly string[];
  /** Absent for what is bought for good. */
  readonly rentalMs?: number;
  /** Clients aren't told how long that is. */
  readonly isPeriodUntold?: boolean;
  /** Makes it a subscription. */
  readonly plan?: Plan;
  /** It was for sale once, and stands in old orders. */
  readonly isWithdrawn?: boolean;
}

export type PlanProduct = Product & { readonly plan: Plan };

export function isPlan(product: Product): product is PlanProduct {
  return product.plan !== undefined;
}

/** At what a client says that it is offered. */
export function findPrice({ prices }: Product, amount: unknown, currency: unknown): Price | undefined {
  return prices.find((price) => price.amount === amount && price.currency === currency);
}

/** In euros, of one order on the bill. `film-to-buy` costs more. */
export const SPENDING_LIMIT = 12;

const FIRST_PAST_PRODUCT = 1001;
const PAST_PRICES = [2.99, 3.99, 4.99] as const;

/** The films themselves are in `catalogue/filmsForSale.ts`, the episodes in `catalogue/shorts.ts`. */
export const PRODUCTS: readonly Product[] = [
  rental(101, text('The Borrowed Summer', 'קיץ בהשאלה'), euros(3.99), 'film-to-rent'),
  purchase(102, text('Yours to Keep', 'שלך לתמיד'), euros(12.99), 'film-to-buy'),

  rental(111, text('Seven Ways Home for one evening', 'שבע דרכים הביתה לערב'), euros(1.99), 'film-many-offers', 12),
  rental(112, text('Seven Ways Home for two days', 'שבע דרכים הביתה ליומיים'), euros(3.99), 'film-many-offers'),
  rental(
    113,
    text('Seven Ways Home for two days', 'שבע דרכים הביתה ליומיים'),
    { amount: 14.9, currency: 'ILS' },
    'film-many-offers',
  ),
  rental(
    114,
    text('Seven Ways Home for a week', 'שבע דרכים הביתה לשבוע'),
    { amount: 5.49, currency: 'USD' },
    'film-many-offers',
    7 * 24,
  ),
  purchase(115, text('Seven Ways Home', 'שבע דרכים הביתה'), euros(11.99), 'film-many-offers'),
  purchase(116, text('Seven Ways Home', 'שבע דרכים הביתה'), { amount: 44.9, currency: 'ILS' }, 'film-many-offers'),
  purchase(117, text('Seven Ways Home', 'שבע דרכים הביתה'), { amount: 12.99, currency: 'USD' }, 'film-many-offers'),

  {
    ...purchase(
      121,
      text('The three gates', 'שלושת השערים'),
      euros(19.99),
      'film-in-package',
      'film-in-package-2',
      'film-in-package-3',
    ),
    filterId: 'three-gates',
  },
  rental(122, text('Put It on My Bill', 'על החשבון שלי'), onTheBill(2.99), 'film-other-method'),
  purchase(123, text('The Attic Orchestra', 'התזמורת שבעליית הגג'), euros(9.99), 'film-bought'),
  rental(124, text('Back by Friday', 'חוזרים עד יום שישי'), euros(4.49), 'film-rented'),
  rental(126, text('On the House', 'על חשבון הבית'), { amount: 0, currency: '' }, 'film-for-nothing'),
  rental(127, text('Small Change', 'כסף קטן'), { amount: 9, currency: '' }, 'film-without-currency'),
  {
    id: 125,
    title: text('Arenza Gold', 'ארנזה זהב'),
    description: text('Two more channels, with all finals.', 'שני ערוצים נוספים, עם כל משחקי הגמר.'),
    prices: [onTheBill(6.99)],
    assetIds: [],
    channelIds: ['channel-52', 'channel-53'],
  },
  {
    id: 128,
    title: text('A year of premieres', 'שנה של בכורות'),
    description: text('All films of the year, for good.', 'כל סרטי השנה, לתמיד.'),
    prices: [],
    assetIds: [],
    filterId: 'new-films',
    isWithdrawn: true,
  },
  rental(131, text('Briefly: Spring', 'בקיצור: אביב'), euros(0.99), 'series-short-s2-e1'),
  { ...rental(132, text('Briefly: Autumn', 'בקיצור: סתיו'), euros(0.99), 'series-short-s2-e2'), isPeriodUntold: true },
];

/** The rentals of films that are free by now, and of one that the catalogue doesn't have any more. */
export function pastProducts(films: readonly Film[]): Product[] {
  const titles = new Map(films.slice(20, 60).map(({ uid, title }) => [uid, title]));
  titles.set('film-withdrawn', text('Gone Without a Trace', 'נעלם בלי להשאיר עקבות'));
  return [...titles].map(([uid, title], index) => {
    const price = euros(PAST_PRICES[index % PAST_PRICES.length] ?? 0);
    return { ...rental(FIRST_PAST_PRODUCT + index, title, price, uid), isWithdrawn: true };
  });
}

export function onTheBill(amount: number): Price {
  return { ...euros(amount), paymentMethodId: 'billing' };
}

function euros(amount: number): Price {
  return { amount, currency: 'EUR' };
}

function purchase(id: number, title: Text, price: Price, ...assetIds: string[]): Product {
  const description = text('Watch as often as you like, for good.', 'לצפייה כמה פעמים שרוצים, לתמיד.');
  return { id, title, description, prices: [price], assetIds };
}

function rental(id: number, title: Text, price: Price, assetId: string, hours = 48): Product {
  const description = text('Watch as often as you like until it ends.', 'לצפייה כמה פעמים שרוצים עד סוף התקופה.');
  return { id, title, description, prices: [price], assetIds: [assetId], rentalMs: hours * HOUR_MS };
}
