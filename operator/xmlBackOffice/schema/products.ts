/*
 * Describes what can be had, from the basic subscription and the free product defined here to what
 * the shop sells, and tells the state in which a household has it. Kinds are told apart by a
 * product's shape: channel ids make it a package, asset ids lead to titles or to a match in the
 * guide. State and dates come from the household's orders at the inquiry's time. The lists of
 * purchased, offered and channel products all leave out what isn't for sale, but not the basic
 * subscription.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../../../src/backoffice/json/protocol/vocabulary';
import { QuorinInternalError } from '../../../src/backoffice/xml/protocol/errorCodes';
import { AliasType, QuorinEntitlementState } from '../../../src/backoffice/xml/protocol/vocabulary';
import { compactMap, unique } from '../../../src/core/lists';
import { ProductType } from '../../../src/model/media/mediaTypes';
import type { Channel, GuideEvent } from '../../catalogue/assets';
import { text } from '../../language';
import { Refusal } from '../../server/jsonReply';
import type { Order } from '../../shop/Order';
import type { Price, Product } from '../../shop/products';
import { isPlan } from '../../shop/products';
import { durationText, FOREVER, findTitle, titleOf } from './items';
import type { Inquiry, Property, Schema } from './schema';

/** The subscription that every household has, also where nothing is for sale: with it come the channels. */
const BASE: Product = {
  id: 1,
  title: text('Corandel TV', 'קורנדל TV'),
  description: text('The channels that aren’t sold by themselves.', 'הערוצים שלא נמכרים בנפרד.'),
  prices: [],
  assetIds: [],
};

/** Of what costs nothing. */
export const FREE: Product = { ...BASE, id: 2, title: text('Included', 'כלול') };

export const NOT_ENTITLED = 'NotEntitled';

const description: Property<Product> = (product, { language }) => product.description[language];

export const products: Schema<'Product'> = {
  idOf: ({ id }) => `${id}`,
  // The two products defined here are compared by the text of their id before the shop is asked,
  // so ids 1 and 2 stay theirs.
  find: (id, { shop }) => [BASE, FREE].find((product) => `${product.id}` === id) ?? shop.findProduct(Number(id)),
  properties: {
    Type(product) {
      // Must come first: the free product also counts as a package and would otherwise be called a
      // subscription.
      if (product === FREE) return ProductType.Free;
      return isPackage(product) ? ProductType.Subscription : ProductType.Transaction;
    },
    Aliases: ({ id }) => [{ type: AliasType.IngestId, Value: `product-${id}` }],
    Name: ({ title }, { language }) => title[language],
    ShortSynopsis: description,
    MediumSynopsis: description,
    LongSynopsis: description,
    isAdult: () => false,
    IsAvailable: ({ isWithdrawn }) => !isWithdrawn,
    // Only the first price is shown here and in Currency; OfferPrice has them all.
    ListPrice: ({ prices: [price] }) => price?.amount,
    Currency: ({ prices: [price] }) => price?.currency || undefined,
    // One entry for each price, with amounts in ILS as text with four decimals and a comma: 19.9
    // becomes "19,9000", while other currencies stay numbers. A product with assets and no rental
    // period gets one more entry without a price, such as "7-members" for product 7.
    OfferPrice: (product) => [
      ...offersOf(product).map(({ id, price }) => ({
        id,
        Value: price.currency === 'ILS' ? price.amount.toFixed(4).replace('.', ',') : price.amount,
        rentalPeriod: periodOf(product.rentalMs),
      })),
      ...(product.assetIds.length > 0 && !product.rentalMs ? [{ id: `${product.id}-members` }] : []),
    ],
    RentalPeriod: ({ rentalMs }) => periodOf(rentalMs),
    // Undefined for packages, for which the question of renting or keeping doesn't arise.
    IsRentalPeriodIndefinite: (product) => (isPackage(product) ? undefined : product.rentalMs === undefined),
    PurchasedPrice: (product, inquiry) => findOrder(product, inquiry)?.fields.amount,
    EntitlementState: stateOf,
    EntitlementStart: (product, inquiry) => dateOf(findOrder(product, inquiry)?.getStateStartMs(inquiry.nowMs)),
    EntitlementEnd(product, inquiry) {
      const startMs = findOrder(product, inquiry)?.getStateStartMs(inquiry.nowMs);
      // The end is the start of the order's state plus the rental: with a rental of 172,800,000 ms
      // it falls 48 hours later. Without an order or a rental period there is no end.
      return startMs && product.rentalMs && new Date(startMs + product.rentalMs);
    },
    IsPpv: (product, inquiry) => findMatch(product, inquiry) !== undefined,
    AvailabilityStart: () => new Date(FOREVER.fromMs),
    AvailabilityEnd: (product, inquiry) => dateOf(findMatch(product, inquiry)?.endMs),
    // These two describe the link over which the product was reached, not the product. Reached
    // without a period, it starts at the far past and has no end.
    RelationAvailabilityStart: (_product, _inquiry, { fromMs }) => new Date(fromMs ?? FOREVER.fromMs),
    RelationAvailabilityEnd: (_product, _inquiry, { untilMs }) => dateOf(untilMs),
    ChannelCount: ({ channelIds = [] }) => channelIds.length,
    OnlineUnsubscriptionAllowed: (product) => !isGiven(product),
    // The household still has the package by this order, yet the order is being settled. In
    // stateOf, an order being settled for a product not held means a purchase under way.
    IsUnsubscriptionPending: (product, inquiry) =>
      isPackage(product) && (findOrder(product, inquiry)?.isBeingSettled(inquiry.nowMs) ?? false),
  },
  relations: {
    Channels: {
      type: 'Channel',
      // The basic subscription has no list of ids but takes the channels marked as subscribed. The
      // free product has no list either and so leads to no channels.
      find: (product, { catalogue }) =>
        catalogue.channels.filter(({ uid, isSubscribed }) =>
          product === BASE ? isSubscribed : product.channelIds?.includes(uid),
        ),
    },
    /** With a subscription come all films. */
    ContentsTitles: {
      type: 'Title',
      // Ids that don't lead to a title drop out, such as that of a guide event, which the Events
      // relation finds instead.
      find: (product, { catalogue }) =>
        isPackage(product)
          ? catalogue.library.films.map(titleOf)
          : product.assetIds.flatMap((id) => findTitle(id, catalogue) ?? []),
    },
    Events: { type: 'Event', find: (product, inquiry) => compactMap([product], (sold) => findMatch(sold, inquiry)) },
  },
};

/**
 * The id is made of the place in the list: product 7 with two prices has "7-0" and "7-1".
 * Reordering the prices would therefore make a known id mean another price.
 */
export function offersOf({ id, prices }: Product): { readonly id: string; readonly price: Price }[] {
  return prices.map((price, index) => ({ id: `${id}-${index}`, price }));
}

/** All that the household has or had. What is over says so. */
export function purchasedProducts({ household }: Inquiry): readonly Product[] {
  // Reversed, so that the order at the end of the household's list comes first. The map has made a
  // new array, so the household's own stays as it was.
  const bought = household.orders.map(({ fields }) => fields.product).reverse();
  return [BASE, ...unique(bought, 'id').filter(isForSale)];
}

export function offeredProducts({ shop }: Inquiry): readonly Product[] {
  return [BASE, ...shop.getProducts().filter(isForSale)];
}

/**
 * Pay-per-view is tested first and wins over a subscription: such a channel leads to the offers of
 * its single airings, and to nothing if none has offers. Other channels give the basic
 * subscription or the packages for sale that list them.
 */
export function productsOfChannel(channel: Channel, { airings, shop, nowMs }: Inquiry): readonly Product[] {
  if (shop.isPayPerView(channel)) {
    return airings.ofChannel(channel, nowMs).flatMap(({ uid }) => shop.getOffers(uid));
  }
  if (channel.isSubscribed) return [BASE];
  return shop.getProducts().filter((product) => isForSale(product) && product.channelIds?.includes(channel.uid));
}

/** The plans are sold by the other back office. */
function isForSale(product: Product): boolean {
  return !product.isWithdrawn && !isPlan(product);
}

/**
 * An answer for everybody can't state one household's rights, so this throws a Forbidden refusal
 * instead of returning. Call it before looking at orders.
 */
export function requireAsker({ isForEverybody }: Inquiry): void {
  if (isForEverybody) throw new Refusal(HttpStatus.Forbidden, 'Whose right?', QuorinInternalError.ECommonInvalidAlias);
}

/**
 * From the strongest to the weakest: what is given or held now is entitled, an order for the same
 * product still being settled means the purchase has started, and anything else is not entitled.
 * Orders are matched by product id, not by object.
 */
function stateOf(product: Product, inquiry: Inquiry): string {
  requireAsker(inquiry);
  if (isGiven(product) || findOrder(product, inquiry)) return QuorinEntitlementState.Entitled;
  const isComing = inquiry.household.orders.some(
    (order) => order.fields.product.id === product.id && order.isBeingSettled(inquiry.nowMs),
  );
  return isComing ? QuorinEntitlementState.PurchaseStarted : NOT_ENTITLED;
}

/** That by which the household has it now. */
export function findOrder(product: Product, { shop, household, nowMs }: Inquiry): Order | undefined {
  return shop.findOrder(household, product, nowMs);
}

/**
 * Only the first asset id counts, and only if it is that of a guide event: a product that sells a
 * film has no match.
 */
function findMatch({ assetIds: [assetId = ''] }: Product, { catalogue }: Inquiry): GuideEvent | undefined {
  const asset = catalogue.find(assetId);
  return asset?.type === Vrx8AssetType.EpgEvent ? asset : undefined;
}

/**
 * Compared by identity, so a copy of either product would no longer count as given.
 */
function isGiven(product: Product): boolean {
  return product === BASE || product === FREE;
}

/**
 * Even an empty list of channel ids makes a package; only a missing one doesn't.
 */
function isPackage(product: Product): boolean {
  return isGiven(product) || product.channelIds !== undefined;
}

function periodOf(rentalMs: number | undefined): string | undefined {
  return rentalMs === undefined ? undefined : durationText(rentalMs);
}

/**
 * Tests for undefined and not for a falsy value, so that the time 0 still gives a date.
 */
function dateOf(timeMs: number | undefined): Date | undefined {
  return timeMs === undefined ? undefined : new Date(timeMs);
}
