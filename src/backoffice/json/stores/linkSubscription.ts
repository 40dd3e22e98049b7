/*
 * Links a purchase made in a device's store to the viewer's account. A raw store record first
 * passes through the mapper of the current device, which gives it a type; that type then selects
 * the back office request and the identifiers it carries. The answer is mapped to a user
 * subscription, or to an error when it holds none. Callers that already have a typed purchase can
 * enter at linkSubscription and skip the device's mapper.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textsOf } from '../../../core/lenient';
import { makeArray } from '../../../core/lists';
import { getSupportedSalesChannel } from '../../../model/commerce/salesChannel';
import type { ExternalSubscription } from '../../../model/commerce/subscriptionPayments';
import { ExternalSubscriptionType } from '../../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import type { StoreRecord } from '../../../platform/applicationStore';
import type { SubscriptionMetadata } from '../../core/adapter/SubscriptionOperations';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { handleLinkExternalSubscription } from '../errors/paymentErrors';
import * as shop from '../requests/shop';
import * as subscriptions from '../requests/subscriptions';
import { userSubscriptionFromJson } from '../shop/mappers/UserSubscriptionMapper';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { getStoreMapper } from './getStoreMapper';

export async function getExternalSubscriptionIds({ vrx8Requester }: Vrx8CatalogAdapter): Promise<string[]> {
  return textsOf(await vrx8Requester.sendRequest(shop.getExternalSubscriptionIds(getSupportedSalesChannel())));
}

/**
 * Being async, it turns an error that the mapper throws at once into a rejected promise, so
 * callers have one way of failure to handle.
 */
export async function createSubscriptionMetadata(product: StoreRecord): Promise<SubscriptionMetadata> {
  return getStoreMapper().createSubscriptionMetadata(product);
}

export async function linkExternalSubscription(
  adapter: Vrx8CatalogAdapter,
  purchase: StoreRecord,
): Promise<UserSubscriptionObject> {
  return linkSubscription(adapter, getStoreMapper().createExternalSubscription(purchase));
}

export async function linkSubscription(
  { vrx8Requester }: Vrx8CatalogAdapter,
  purchase: ExternalSubscription,
): Promise<UserSubscriptionObject> {
  // The handler is attached to the request alone, so the outdated error thrown further down
  // doesn't pass through it.
  const json = await vrx8Requester.sendRequest(linkRequestOf(purchase)).catch(handleLinkExternalSubscription);
  // The answer may be one subscription or a list; of several, the first is taken and the rest are
  // dropped.
  const [linked] = makeArray(json);
  // The store still lists a purchase that has run out.
  if (!linked) throw new MWError(MWErrorType.ExternalSubscriptionIsOutdated, 'External subscription is outdated');
  return userSubscriptionFromJson(linked);
}

function linkRequestOf(purchase: ExternalSubscription): JsonRequest {
  switch (purchase.type) {
    case ExternalSubscriptionType.Amazon:
      return subscriptions.linkAmazonSubscription({ receiptIds: [purchase.receiptId], userId: purchase.userId });
    case ExternalSubscriptionType.Apple:
      return subscriptions.linkAppleStoreSubscription(purchase.receipt);
    case ExternalSubscriptionType.Google:
      return subscriptions.linkGooglePlaySubscription(purchase.purchaseToken);
  }
}
