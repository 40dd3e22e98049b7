/*
 * Builds the content objects that tell what of an asset can be played, until when and by what kind
 * of transaction. A title gives its own content first, with state and transaction type derived
 * from the access and products in the options, and then contents for the deep links that suit this
 * device. An event gives a single content around a free product made here. The windows of titles
 * and links are reckoned from modelContext.nowMs(), so they depend on the moment of mapping, while
 * those of events come from the asset's own times.
 */
import { addYears } from '../../../core/dates';
import type { Fields } from '../../../core/lenient';
import { dateOf, fieldsOf, idOf, numberOf, recordsOf, textOf, textsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { DAY_MS } from '../../../core/time';
import { modelContext } from '../../../model/ModelContext';
import type { ExternalIds } from '../../../model/media/Content';
import { ContentObject, ExternalContentObject } from '../../../model/media/ContentObject';
import { ContentTransactionType, EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { NONE } from '../../../model/media/none';
import type { Product } from '../../../model/media/Product';
import { ProductObject } from '../../../model/media/ProductObject';
import { deviceInfo } from '../../../platform/deviceInfo';
import type { AssetAccess } from './AccessMapper';
import { assetAccessStatusToEntitlementState } from './AccessMapper';
import type { MappingOptions } from './MappingOptions';

/** The title's own content, and then its links to other applications on this type of device. */
export function contentsFromTitleJson(asset: Fields, options?: MappingOptions): [ContentObject, ...ContentObject[]] {
  // The device check comes before the mapping, so a link meant for other devices is never turned
  // into a content.
  const links = recordsOf(fieldsOf(asset.externalResources).deepLink).filter(isForThisDevice);
  return [contentFromTitleJson(asset, options), ...compactMap(links, externalContentFromTitleJson)];
}

export function contentFromTitleJson(asset: Fields, { assetAccess, products }: MappingOptions = {}): ContentObject {
  // Missing access data means Unknown rather than a refusal, and the transaction type then comes
  // out as None.
  const state = assetAccess ? assetAccessStatusToEntitlementState(assetAccess.status) : EntitlementState.Unknown;
  const transactionType = getContentTransactionType(state, products, assetAccess);
  const content = new ContentObject(idOf(asset.uid), products, state, transactionType);
  content.duration = numberOf(asset.duration);
  if (asset.externalIds) content.externalIds = externalIdsFromJson(asset.externalIds);
  // An access without an end leaves the title open for one year from the moment of mapping.
  return availableUntil(content, assetAccess?.availableTo ?? addYears(new Date(modelContext.nowMs()), 1));
}

export function externalContentFromTitleJson(link: Fields): ExternalContentObject | undefined {
  const url = textOf(link.sourceUrl);
  const provider = textOf(fieldsOf(link.metadata).providerName);
  // A link is of use only with both an address and a provider name, so lacking either one gives no
  // content.
  if (!url || !provider) return undefined;
  const content = new ExternalContentObject({ url, provider }, idOf(link.id), NONE, EntitlementState.Entitled);
  // With the start that availableUntil sets, the window runs from a day before now to a day after,
  // so a content kept for longer than that has passed its end.
  return availableUntil(content, new Date(modelContext.nowMs() + DAY_MS));
}

/** Catch-up is free for whoever has the channel, from the start of the event until its window ends. */
export function contentsFromEventJson(asset: Fields): [ContentObject] {
  const id = idOf(asset.uid);
  // Product and content share one id and the same two dates, so both describe the same window.
  const product = new ProductObject(id);
  product.type = ProductType.Free;
  product.entitlementState = EntitlementState.Entitled;
  product.relationStart = dateOf(asset.startTime);
  product.relationEnd = dateOf(asset.TSTVAvailabilityEnd);
  const content = new ContentObject(id, [product], EntitlementState.Entitled);
  content.firstAvailability = product.relationStart;
  content.lastAvailability = product.relationEnd;
  content.entitlementEnd = product.relationEnd;
  content.duration = numberOf(asset.duration);
  return [content];
}

export function getContentTransactionType(
  state: EntitlementState | undefined,
  products: readonly Product[] | undefined,
  assetAccess: AssetAccess | undefined,
): ContentTransactionType {
  // The order of these checks decides the result. An entitled title with a Free product is Free
  // even if its access has an end; without that product the end makes it Rented, and without an
  // end it is Bought.
  if (state !== EntitlementState.Entitled) return ContentTransactionType.None;
  if (products?.some(({ type }) => type === ProductType.Free)) return ContentTransactionType.Free;
  return assetAccess?.availableTo ? ContentTransactionType.Rented : ContentTransactionType.Bought;
}

function isForThisDevice(link: Fields): boolean {
  // A link that lists no devices matches none, so it is left out everywhere.
  return textsOf(fieldsOf(link.metadata).devices).includes(deviceInfo.deviceType);
}

function externalIdsFromJson(json: unknown): ExternalIds {
  const ids = Object.entries(fieldsOf(json)).map(([system, id]) => [system, idOf(id)] as const);
  // Systems whose id came out empty are dropped, so a key in the result has an id behind it.
  return Object.fromEntries(ids.filter(([, id]) => id));
}

/** The back office names no start, and a content without one is never allowed. */
function availableUntil<Content extends ContentObject>(content: Content, end: Date): Content {
  // Starting a day back puts the moment of mapping inside the window instead of on its edge.
  content.firstAvailability = new Date(modelContext.nowMs() - DAY_MS);
  content.lastAvailability = end;
  content.entitlementEnd = end;
  return content;
}
