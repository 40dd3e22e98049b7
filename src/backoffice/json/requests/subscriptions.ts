import type { JsonRequest } from '../../core/http/JsonRequest';
import { onlyOnce, requestTo, withSecretBody } from '../../core/http/JsonRequest';
import { SubscriptionEndpoints } from '../protocol/shopEndpoints';

export function getSubscriptions(): JsonRequest {
  return requestTo(SubscriptionEndpoints.getSubscriptions, {});
}

export function getSubscriptionById(subscriptionId: string): JsonRequest {
  return requestTo(SubscriptionEndpoints.getSubscriptionById, { subscriptionId });
}

export function getUserSubscriptions(): JsonRequest {
  return requestTo(SubscriptionEndpoints.getUserSubscriptions, {});
}

export function getUserSubscriptionsBySubscriptionId(subscriptionId: string, allProducts = false): JsonRequest {
  const request = requestTo(SubscriptionEndpoints.getUserSubscriptionsBySubscriptionId, { subscriptionId });
  return { ...request, queryParams: { allProducts } };
}

/** Its answer can carry a secret with which the viewer confirms a payment. */
export function getSubscriptionsPaymentInfo(): JsonRequest {
  return { ...requestTo(SubscriptionEndpoints.getSubscriptionsPaymentInfo, {}), secret: true };
}

export function getSubscriptionPayments(query: { readonly userSubscriptionId?: string }): JsonRequest {
  return { ...requestTo(SubscriptionEndpoints.getSubscriptionPayments, {}), queryParams: query, secret: true };
}

export function startSubscription(start: object): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.startSubscription, start);
}

export function updateSubscriptionPaymentMethod(change: {
  readonly userSubscriptionId: string;
  readonly customerPaymentMethodId: number;
}): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.updateSubscriptionPaymentMethod, change);
}

export function payForSubscriptionBilling(billing: object): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.payForSubscriptionBilling, billing);
}

/** What a change of plan would cost now. Changes nothing. */
export function getProration(query: object): JsonRequest {
  return withSecretBody(requestTo(SubscriptionEndpoints.getProration, {}), query);
}

export function updateSubscription(change: object): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.updateSubscription, change);
}

/** What would be paid back for an end at once. Changes nothing. */
export function getUnsubscribePreview(userSubscriptionId: string): JsonRequest {
  return withSecretBody(requestTo(SubscriptionEndpoints.getUnsubscribePreview, {}), { userSubscriptionId });
}

export function unsubscribeSubscription(unsubscribePreviewToken: string): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.unsubscribeSubscription, { unsubscribePreviewToken });
}

export function revokeSubscription(revocation: {
  readonly userSubscriptionId: string;
  readonly forceImmediate?: boolean;
}): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.revokeSubscription, revocation);
}

export function unrevokeSubscription(userSubscriptionId: string): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.unrevokeSubscription, { userSubscriptionId });
}

export function linkAmazonSubscription(purchase: {
  readonly receiptIds: readonly string[];
  readonly userId: string;
}): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.linkAmazonSubscription, purchase);
}

export function linkAppleStoreSubscription(receipt: string): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.linkAppleStoreSubscription, { receipt });
}

export function linkGooglePlaySubscription(purchaseToken: string): JsonRequest {
  return onlyOnce(SubscriptionEndpoints.linkGooglePlaySubscription, { purchaseToken });
}
