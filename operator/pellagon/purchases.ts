import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { unique } from '../../src/core/lists';
import type { Programme } from '../catalogue/assets';
import { VENDOR } from '../catalogue/folders';
import { Refusal } from '../server/jsonReply';
import type { Price, Product } from '../shop/products';
import type { Viewing } from './call';

/** These services have one price for each title, in words, and their own for some. */
const PRICES = new Map<string, Price>([
  ['film-to-rent', { amount: 3.99, currency: 'USD' }],
  ['film-to-buy', { amount: 1299, currency: 'ILS' }],
  ['film-many-offers', { amount: 0.99, currency: 'EUR' }],
]);
const FREE: Price = { amount: 0, currency: 'USD' };
/** Part of a subscription that nobody has. */
const SUBSCRIPTION_ONLY = 'film-other-method';
const SUBSCRIPTIONS = new Map([
  [SUBSCRIPTION_ONLY, { 'studio-plus': { name: 'Studio Plus', subscribed: false } }],
  // Everybody has it, and pays for the film all the same.
  ['film-many-offers', { [VENDOR]: { name: 'Studio', subscribed: true } }],
]);

/** Is among the purchases only some time after it was bought. */
const LISTED_LATE = 'film-without-currency';
const LISTED_LATE_MS = 1000;

type Viewer = Pick<Viewing, 'household' | 'shop' | 'nowMs'>;

interface Offer {
  readonly product?: Product;
  /** Absent for what can't be bought by itself. */
  readonly price?: Price;
}

/** Titles, the newest purchase first. */
function listPurchases({ household, shop, nowMs }: Viewer): string[] {
  const bought = shop.getRights(household, nowMs).flatMap(({ product }) => product.assetIds);
  return unique([...[...household.freeTitles].reverse(), ...bought]);
}

/** As clients read them. */
export function listKnownPurchases(viewer: Viewer): string[] {
  const { household, shop, nowMs } = viewer;
  const isNew = shop
    .getRights(household, nowMs)
    .some(({ product, fromMs }) => product.assetIds.includes(LISTED_LATE) && nowMs < fromMs + LISTED_LATE_MS);
  return listPurchases(viewer).filter((id) => !isNew || id !== LISTED_LATE);
}

export function findPurchaseId(mediaId: string, viewer: Viewer): string | undefined {
  return listPurchases(viewer).includes(mediaId) ? `purchase-${mediaId}` : undefined;
}

/** What is free is ordered too, before it plays. */
export function buy({ uid }: Programme, viewer: Viewer): void {
  const { household, shop, nowMs } = viewer;
  if (findPurchaseId(uid, viewer)) throw new Refusal(HttpStatus.Conflict, 'The household has it already');
  const { product, price } = offerOf(uid, viewer);
  if (!price) throw new Refusal(HttpStatus.Forbidden, 'It is not for sale');
  if (!product) {
    household.freeTitles.add(uid);
    return;
  }
  if (!shop.sellsOnTheBill) throw new Refusal(HttpStatus.Forbidden, 'Nothing is sold on the bill');
  household.buyOnTheBill(product, price, nowMs);
}

export function priceJson(uid: string, viewer: Viewer): object {
  const { price } = offerOf(uid, viewer);
  return {
    price: price && wordPrice(price),
    isPurchased: findPurchaseId(uid, viewer) !== undefined,
    isSubscriptionOnly: uid === SUBSCRIPTION_ONLY,
    svodProd: SUBSCRIPTIONS.get(uid),
  };
}

function offerOf(uid: string, { shop }: Viewer): Offer {
  const offers = shop.getOffers(uid);
  if (offers.length === 0) return { price: FREE };
  const product = offers.find(({ assetIds }) => assetIds.length === 1);
  return { product, price: uid === SUBSCRIPTION_ONLY || !product ? undefined : (PRICES.get(uid) ?? product.prices[0]) };
}

/** As each country writes it. */
function wordPrice({ amount, currency }: Price): string {
  const format = (locale: string) => amount.toLocaleString(locale, { minimumFractionDigits: 2 });
  switch (currency) {
    case 'USD':
      return `${amount > 0 ? 'From ' : ''}$${format('en')}`;
    case 'EUR':
      return `${format('de')} € TTC`;
    case 'ILS':
      return `${format('en')} ₪`;
    case '':
      return `kr ${amount}`;
  }
}
