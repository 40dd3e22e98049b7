import type { Money, PaymentSystem, ProviderData } from '../../../model/commerce/paymentTypes';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { onlyOnce, requestTo } from '../../core/http/JsonRequest';
import { ShopEndpoints } from '../protocol/shopEndpoints';
import type { HypLanguage } from '../protocol/vocabulary';
import { TransactionReferenceType } from '../protocol/vocabulary';

export function getPaymentMethods(): JsonRequest {
  return requestTo(ShopEndpoints.getPaymentMethods, {});
}

/** The answer has what the provider's form needs to take the money. */
export function startPaymentTransaction(transaction: object): JsonRequest {
  return onlyOnce(ShopEndpoints.startPaymentTransaction, transaction);
}

export function getPayment(paymentId: string): JsonRequest {
  return { ...requestTo(ShopEndpoints.getPayment, { paymentId }), secret: true };
}

export function getCustomerPaymentMethods(paymentSystem: PaymentSystem, type?: string): JsonRequest {
  return {
    ...requestTo(ShopEndpoints.getCustomerPaymentMethods, {}),
    queryParams: { paymentSystem, type },
    secret: true,
  };
}

export function getCustomerPaymentMethod(id: number): JsonRequest {
  return { ...requestTo(ShopEndpoints.getCustomerPaymentMethod, { paymentMethodId: `${id}` }), secret: true };
}

export function addCustomerPaymentMethod(method: object): JsonRequest {
  return onlyOnce(ShopEndpoints.addCustomerPaymentMethod, method);
}

export function deleteCustomerPaymentMethod(id: number): JsonRequest {
  return requestTo(ShopEndpoints.deleteCustomerPaymentMethod, { paymentMethodId: `${id}` });
}

/** The page comes back to the prefix, with "/success", "/cancel" or "/error" behind it. */
export function getHypAddCustomerPaymentMethodUrl(page: {
  readonly language: HypLanguage;
  readonly returnUrlPrefix: string;
}): JsonRequest {
  return { ...requestTo(ShopEndpoints.getHypAddCustomerPaymentMethodUrl, {}), queryParams: page, secret: true };
}

export function getAdyenConfiguration({ amount, currency }: Money): JsonRequest {
  return { ...requestTo(ShopEndpoints.getAdyenConfiguration, {}), queryParams: { amount, currency }, secret: true };
}

export function confirmAdyenPayment(confirmation: {
  readonly orderId: string;
  readonly details: ProviderData;
  readonly paymentData?: string;
}): JsonRequest {
  const { orderId: referenceId, details, paymentData } = confirmation;
  const body = { referenceId, referenceType: TransactionReferenceType.Order, details, paymentData };
  return onlyOnce(ShopEndpoints.confirmAdyenPayment, body);
}

export function getStripePublicKey(): JsonRequest {
  return requestTo(ShopEndpoints.getStripePublicKey, {});
}

export function startStripeCustomerPortalSession(returnUrl: string): JsonRequest {
  return onlyOnce(ShopEndpoints.startStripeCustomerPortalSession, { returnUrl });
}

export function completeStripeCheckoutSession(checkout: {
  readonly checkoutSessionId: string;
  readonly isSuccess: boolean;
}): JsonRequest {
  return onlyOnce(ShopEndpoints.completeStripeCheckoutSession, checkout);
}

export function getYunoConfiguration(): JsonRequest {
  return requestTo(ShopEndpoints.getYunoConfiguration, {});
}

export function startYunoCheckoutSession(paymentId: string, returnUrl: string): JsonRequest {
  return onlyOnce(ShopEndpoints.startYunoCheckoutSession, { paymentId, returnUrl });
}

export function startYunoAddPaymentMethodSession(returnUrl: string): JsonRequest {
  return onlyOnce(ShopEndpoints.startYunoAddPaymentMethodSession, { returnUrl });
}
