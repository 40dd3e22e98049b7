import { isOfferPaymentMethodSupported } from '../commerce/isOfferPaymentMethodSupported';
import { modelContext } from '../ModelContext';
import type { MaybeMedia } from './guards';
import { isChannel, isEvent, isTitle } from './guards';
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

/** Only those that the account has a way to pay. */
export function getBuyProducts(media: MaybeMedia): Product[] {
  return getProducts(media).filter(canBeBought);
}

/** Only those that the account has a way to pay. */
export function getRentProducts(media: MaybeMedia): Product[] {
  return getProducts(media).filter(canBeRented);
}

function isTitlePurchasable(title: TitleObject): boolean {
  return getProducts(title).some((product) => canBeBought(product) || canBeRented(product));
}

function canTitleBePurchased(title: TitleObject): boolean {
  return modelContext.configuration.purchasesSupported && isTitlePurchasable(title);
}

export function isTitleEntitledOrCanBePurchased(title: TitleObject): boolean {
  return title.isEntitled || canTitleBePurchased(title);
}

function isBuyable(media: MaybeMedia): boolean {
  return !isBought(media) && getProducts(media).some(canBeBought);
}

function isRentable(media: MaybeMedia): boolean {
  if (!isTitle(media) || media.contents.some((content) => content.isRented() || content.isBought())) return false;
  return getProducts(media).some(canBeRented);
}

export function getPurchaseStatus(media: MaybeMedia): PurchaseStatus {
  if (modelContext.isAnonymous) return NOT_FOR_SALE;
  if (isEvent(media)) return { ...NOT_FOR_SALE, buyable: isBuyable(media) };
  if (!isTitle(media)) return NOT_FOR_SALE;
  if (media.entitlementState === EntitlementState.EntitlementInProgress) {
    return { ...NOT_FOR_SALE, purchaseInProgress: true };
  }
  if (!modelContext.configuration.isPurchaseAllowed) return NOT_FOR_SALE;
  return { buyable: isBuyable(media), rentable: isRentable(media), purchaseInProgress: false };
}

function isBought(media: MaybeMedia): boolean {
  if (isTitle(media)) return media.contents.some((content) => content.isBought());
  return isEvent(media) && media.isEntitled;
}

function getProducts(media: MaybeMedia): readonly Product[] {
  if (isTitle(media)) return media.contents.flatMap((content) => content.products);
  return (isEvent(media) || isChannel(media) ? media.products : undefined) ?? NONE;
}

function canBeBought(product: Product): boolean {
  return product.type === ProductType.TransactionBuy && product.isAvailableToBuy && isPayable(product);
}

function canBeRented(product: Product): boolean {
  return product.type === ProductType.TransactionRent && product.isAvailableToRent && isPayable(product);
}

function isPayable(product: Product): boolean {
  return product.offers.some(isOfferPaymentMethodSupported);
}
