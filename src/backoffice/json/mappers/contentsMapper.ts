/*
 * Builds the playable contents of titles and of catch-up events. A title gets its own content,
 * entitled according to the access in the mapping options, followed by one for each usable deep
 * link that names this device type. An event gets one content around a free product, whose
 * entitlement hinges on a known end of catch-up. Every content has its dates set through
 * setWindow, and the open-ended ones use two constant dates, so the code here reads no clock.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, numberOf, textOf, textsOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import type { ExternalIds } from '../../../model/media/Content';
import { ContentObject, ExternalContentObject } from '../../../model/media/ContentObject';
import { ContentTransactionType, EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { NONE } from '../../../model/media/none';
import type { Product } from '../../../model/media/Product';
import { ProductObject } from '../../../model/media/ProductObject';
import { deviceInfo } from '../../../platform/deviceInfo';
import type { AssetAccess } from './AccessMapper';
import { assetAccessStatusToEntitlementState } from './AccessMapper';
import { mapEntries, resourcesOf } from './assetParts';
import type { MappingOptions } from './MappingOptions';
import { timeFromJson } from './timeMapper';

/** Whoever has a right to a title may play it at any time, unless the right has an end. Records share these dates. */
const FIRST_DAY = new Date(0);
/**
 * 8.64e15 milliseconds is the largest time that a Date can hold; anything above it is an Invalid
 * Date. Both constants are mutable objects handed to many contents, so calling a setter on one
 * content's date would move the window of all the others.
 */
const LAST_DAY = new Date(8.64e15);

/** The title's own content, then one for each other application that plays it on this kind of device. */
export function contentsFromTitleJson(asset: Fields, options: MappingOptions): [ContentObject, ...ContentObject[]] {
  const own = contentFromTitleJson(asset, options);
  const external = mapEntries(resourcesOf(asset, 'deepLink'), findOfferedContent);
  // The external list may be the shared NONE, so its entries are copied into a new array and it is
  // never added to. The title's own content stays first, as the tuple type promises.
  return external.length > 0 ? [own, ...external] : [own];
}

function contentFromTitleJson(asset: Fields, { assetAccess, products }: MappingOptions): ContentObject {
  // No access data gives Unknown, which getContentTransactionType answers with None whatever the
  // products are.
  const state = assetAccess ? assetAccessStatusToEntitlementState(assetAccess.status) : EntitlementState.Unknown;
  const transactionType = getContentTransactionType(state, products, assetAccess);
  const content = new ContentObject(idOf(asset.uid), products, state, transactionType);
  // The end of the access does double duty: it closes the window here, and for an entitled title
  // without a free product it also means Rented.
  setWindow(content, FIRST_DAY, assetAccess?.availableTo ?? LAST_DAY);
  content.duration = numberOf(asset.duration);
  // Unless externalIds is a record, the content keeps whatever value its constructor gave it.
  if (isRecord(asset.externalIds)) content.externalIds = externalIdsFromJson(asset.externalIds);
  return content;
}

function externalContentFromTitleJson(deepLink: Fields): ExternalContentObject | undefined {
  const link = { url: textOf(deepLink.sourceUrl), provider: textOf(fieldsOf(deepLink.metadata).providerName) };
  // An address without a provider, or a provider without an address, gives undefined, and
  // mapEntries then skips the link.
  if (!link.url || !link.provider) return undefined;
  const content = new ExternalContentObject(link, idOf(deepLink.id), NONE, EntitlementState.Entitled);
  setWindow(content, FIRST_DAY, LAST_DAY);
  return content;
}

/** Catch-up is free for whoever has the channel, from the start of the event until its window ends. */
export function contentsFromEventJson(asset: Fields, start: Date | undefined): [ContentObject] {
  const product = new ProductObject(idOf(asset.uid));
  product.type = ProductType.Free;
  product.relationStart = start;
  product.relationEnd = timeFromJson(asset.TSTVAvailabilityEnd);
  // Without an end it would be offered for ever, and before the event has begun.
  product.entitlementState = product.relationEnd ? EntitlementState.Entitled : EntitlementState.NotEntitled;
  // The content is Entitled in both cases; it is the product's state that tells whether the end is
  // known.
  const content = new ContentObject(product.id, [product], EntitlementState.Entitled);
  setWindow(content, start, product.relationEnd);
  content.duration = numberOf(asset.duration);
  return [content];
}

function getContentTransactionType(
  state: EntitlementState | undefined,
  products: readonly Product[] | undefined,
  assetAccess: AssetAccess | undefined,
): ContentTransactionType {
  // Take an entitled title whose access has an end and whose products include a Free one: it is
  // Free. Without that product it is Rented, and without the end as well it is Bought. Moving the
  // Free check down would turn the first case into Rented.
  if (state !== EntitlementState.Entitled) return ContentTransactionType.None;
  if (products?.some(({ type }) => type === ProductType.Free)) return ContentTransactionType.Free;
  return assetAccess?.availableTo ? ContentTransactionType.Rented : ContentTransactionType.Bought;
}

function findOfferedContent(deepLink: Fields): ExternalContentObject | undefined {
  // The device type must be in the link's own list, so a link without a list is not offered.
  const isOffered = textsOf(fieldsOf(deepLink.metadata).devices).includes(deviceInfo.deviceType);
  return isOffered ? externalContentFromTitleJson(deepLink) : undefined;
}

/**
 * Availability and entitlement end together, and both fields hold the same Date object.
 */
function setWindow(content: ContentObject, start: Date | undefined, end: Date | undefined): void {
  content.firstAvailability = start;
  content.lastAvailability = end;
  content.entitlementEnd = end;
}

function externalIdsFromJson(json: Fields): ExternalIds {
  const ids: Record<string, string> = {};
  for (const system of Object.keys(json)) {
    const id = idOf(json[system]);
    // A system with an empty id gets no key at all, so looking it up gives undefined rather than
    // an empty text.
    if (id) ids[system] = id;
  }
  return ids;
}
