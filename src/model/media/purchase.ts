/*
 * Decides whether an item can be bought or rented, by joining three things: what its products
 * offer, how the account can pay, and what the customer already holds. getPurchaseStatus asks the
 * questions in a fixed order and returns at the first that settles the matter. The product lists
 * below it check sale and payment but not possession, so a bought item may still have products in
 * them. Account, settings and catalog are read from modelContext on each call.
 */
import { unique } from '../../core/lists';
import type { PaymentMethod } from '../commerce/PaymentMethod';
import { modelContext } from '../ModelContext';
import type { MaybeMedia } from './guards';
import { isChannel, isEvent, isTitle } from './guards';
import type { MediaObject } from './MediaObject';
import { EntitlementState, ProductType } from './mediaTypes';
import { NONE } from './none';
import type { Product } from './Product';
import type { TitleObject } from './TitleObject';

export interface PurchaseStatus {
  readonly buyable: boolean;
  readonly rentable: boolean;
  readonly purchaseInProgress: boolean;
}

const NOT_FOR_SALE: PurchaseStatus = { buyable: false, rentable: false, purchaseInProgress: false };

export function getBuyProducts(media: MaybeMedia): Product[] {
  return getPayableProducts(media, canBeBought);
}

export function getRentProducts(media: MaybeMedia): Product[] {
  return getPayableProducts(media, canBeRented);
}

/** A provider's form sells titles alone, and not every back office can charge the operator's bill. */
export function canPayFor(media: MaybeMedia, { sellsTitles, paymentSystem }: PaymentMethod): boolean {
  // A method with a payment system stands for a form and takes titles alone. One without it is the
  // operator's bill, which depends on the configuration and not on the kind of item.
  return sellsTitles && (paymentSystem ? isTitle(media) : modelContext.configuration.isSoldOnBill);
}

function isTitlePurchasable(title: TitleObject): boolean {
  return getBuyProducts(title).length > 0 || getRentProducts(title).length > 0;
}

function canTitleBePurchased(title: TitleObject): boolean {
  return modelContext.configuration.purchasesSupported && isTitlePurchasable(title);
}

export function isTitleEntitledOrCanBePurchased(title: TitleObject): boolean {
  // The sale is looked into just for titles without entitlement.
  return title.isEntitled || canTitleBePurchased(title);
}

function isBuyable(media: MaybeMedia): boolean {
  return !isBought(media) && getBuyProducts(media).length > 0;
}

function isRentable(media: MaybeMedia): boolean {
  // One content that is rented or bought rules out renting the whole title, even if its other
  // contents are still on offer.
  if (!isTitle(media) || media.contents.some((content) => content.isRented() || content.isBought())) return false;
  return getRentProducts(media).length > 0;
}

export function getPurchaseStatus(media: MaybeMedia): PurchaseStatus {
  // Comes first, so that a guest sees no payment in progress either.
  if (modelContext.isAnonymous) return NOT_FOR_SALE;
  // An event is settled here: it can't be rented, and the checks further down concern titles.
  if (isEvent(media)) return { ...NOT_FOR_SALE, buyable: media.isInBuyWindow && isBuyable(media) };
  if (!isTitle(media)) return NOT_FOR_SALE;
  // Asked before the configuration, so that a running payment still shows where new purchases are
  // off.
  if (media.entitlementState === EntitlementState.EntitlementInProgress) {
    return { ...NOT_FOR_SALE, purchaseInProgress: true };
  }
  // Nobody buys what they can watch, even if that is only for some days.
  if (!modelContext.configuration.isPurchaseAllowed || canBeWatchedHere(media) || isHeld(media)) return NOT_FOR_SALE;
  return { buyable: isBuyable(media), rentable: isRentable(media), purchaseInProgress: false };
}

/** Another application may want a subscription of its own. */
export function canBeWatchedHere(media: MediaObject): boolean {
  if (!isTitle(media)) return media.isPlayAllowed();
  // One content is enough, but it must play without an external link.
  return media.contents.some((content) => !content.externalLink && content.isAllowed());
}

/** By what the customer holds, where the record of a list doesn't tell the right to it. */
function isHeld({ contents }: TitleObject): boolean {
  const { products: held } = modelContext.catalog.entitledProducts;
  // Other states than Unknown are taken at their word. For Unknown, one product id among those the
  // customer holds is enough.
  return contents.some(
    ({ entitlementState, products }) =>
      entitlementState === EntitlementState.Unknown && products.some(({ id }) => held.has(id)),
  );
}

function isBought(media: MaybeMedia): boolean {
  if (isTitle(media)) return media.contents.some((content) => content.isBought());
  return isEvent(media) && media.isEntitled;
}

/** By one of the methods that are enabled for the account. */
function getPayableProducts(media: MaybeMedia, isForSale: (product: Product) => boolean): Product[] {
  const { paymentsEnabled, paymentMethods } = modelContext.payment;
  // With payments disabled no method is left, so no product is payable and the result is empty.
  const methods = paymentsEnabled ? paymentMethods.filter((method) => canPayFor(media, method)) : NONE;
  // One offer that takes one of the methods will do. If the account has Stripe and the offers name
  // Adyen alone, the product is dropped.
  const isPayable = ({ offers }: Product) =>
    offers.some((offer) => methods.some(({ id }) => offer.isPaymentMethodSupported(id)));
  return getProducts(media).filter((product) => isForSale(product) && isPayable(product));
}

function getProducts(media: MaybeMedia): readonly Product[] {
  if (isTitle(media)) {
    const products = media.contents.flatMap((content) => content.products);
    // One of them may sell a film in several qualities, each of which is a content.
    return unique(products, 'id');
  }
  // Other kinds have no products to sell, and a missing list becomes the empty one, so callers can
  // filter without a check.
  return (isEvent(media) || isChannel(media) ? media.products : undefined) ?? NONE;
}

function canBeBought(product: Product): boolean {
  // Both must hold: the type tells a purchase from a rental, and the flag tells whether it is on
  // sale now.
  return product.type === ProductType.TransactionBuy && product.isAvailableToBuy;
}

function canBeRented(product: Product): boolean {
  return product.type === ProductType.TransactionRent && product.isAvailableToRent;
}
