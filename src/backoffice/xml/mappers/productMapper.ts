import { durationToSeconds } from '../../../core/duration';
import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, textOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { SECOND_MS } from '../../../core/time';
import { OfferObject } from '../../../model/commerce/OfferObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { QuorinEntitlementState } from '../protocol/vocabulary';
import { itemsOf } from './itemsOf';
import { amountOf, flagOf } from './values';

/** As contents, events and channels bring it: without what it unlocks. */
export function productFromJson(json: Fields): ProductObject {
  const product = new ProductObject(idOf(json.id));
  const isForGood = flagOf(json.IsRentalPeriodIndefinite);
  product.isAvailable = flagOf(json.IsAvailable) ?? false;
  product.name = textOf(json.Name);
  product.type = productTypeOf(json.Type, isForGood);
  product.isPPV = flagOf(json.IsPpv) ?? false;
  product.isAvailableToBuy = isForGood === true;
  product.isAvailableToRent = isForGood === false;
  product.offers = compactMap(itemsOf(json, 'OfferPrice', 'Offer'), (offer) => findOffer(offer, json));
  // Only if it says so. Otherwise the catalogue knows.
  if (json.EntitlementState) product.entitlementState = entitlementOf(json.EntitlementState);
  product.relationStart = dateOf(json.RelationAvailabilityStart);
  product.relationEnd = dateOf(json.RelationAvailabilityEnd);
  return Object.assign(product, definedOf(detailsOf(json)));
}

export function productsFromJson(json: Fields): ProductObject[] {
  return itemsOf(json, 'Products', 'Product').map(productFromJson);
}

export function entitlementOf(state: unknown): EntitlementState {
  const isEntitled = Object.values(QuorinEntitlementState).some((known) => known === state);
  return isEntitled ? EntitlementState.Entitled : EntitlementState.NotEntitled;
}

/** The guide has a product for each programme, and none of those has any of these. */
function detailsOf(json: Fields): Partial<ProductObject> {
  const [long, medium, short] = [json.LongSynopsis, json.MediumSynopsis, json.ShortSynopsis].map(textOf);
  return {
    entitlementStart: dateOf(json.EntitlementStart),
    availabilityStart: dateOf(json.AvailabilityStart),
    availabilityEnd: dateOf(json.AvailabilityEnd),
    aliasId: textOf(itemsOf(json, 'Aliases', 'Alias')[0]?.Value) || undefined,
    currency: textOf(json.Currency) || undefined,
    purchasedPrice: priceOf(json.PurchasedPrice),
    description: long || medium || short || undefined,
    shortDescription: short || medium || long || undefined,
    unsubscriptionPending: flagOf(json.IsUnsubscriptionPending),
    onlineUnsubscriptionAllowed: flagOf(json.OnlineUnsubscriptionAllowed),
  };
}

function definedOf<Values extends object>(values: Values): Partial<Values> {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Partial<Values>;
}

function productTypeOf(type: unknown, isForGood: boolean | undefined): ProductType {
  if (type === ProductType.Transaction) return isForGood ? ProductType.TransactionBuy : ProductType.TransactionRent;
  return [ProductType.Free, ProductType.Subscription].find((known) => known === type) ?? ProductType.Unknown;
}

/** One whose price can't be told is none: it would count as free, and be charged all the same. */
function findOffer({ id, Value, rentalPeriod }: Fields, { Currency, RentalPeriod }: Fields): OfferObject | undefined {
  const price = priceOf(Value);
  if (price === undefined || price < 0) return undefined;
  const period = textOf(rentalPeriod) || textOf(RentalPeriod);
  return new OfferObject({
    id: idOf(id),
    price,
    currency: textOf(Currency) || undefined,
    paymentMethodId: PaymentMethodId.Billing,
    rentalPeriod: period ? durationToSeconds(period) * SECOND_MS : undefined,
  });
}

/** "4,50" is 4.5, and so is "4,5000", while "1,299" could be either. */
function priceOf(value: unknown): number | undefined {
  return amountOf(idOf(value).replace(/^\s*(\d+),(\d\d?|\d{4,})\s*$/, '$1.$2'));
}
