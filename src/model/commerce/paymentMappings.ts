import { PaymentMethodId, PaymentMethodType, PurchaseMethod } from './paymentTypes';
import type { UserSubscriptionObject } from './UserSubscriptionObject';

const PURCHASE_METHODS = new Map<string, PurchaseMethod>([
  [PaymentMethodId.Voucher, PurchaseMethod.Voucher],
  [PaymentMethodId.Stripe, PurchaseMethod.Stripe],
  [PaymentMethodId.Billing, PurchaseMethod.Billing],
  [PaymentMethodId.Adyen, PurchaseMethod.Adyen],
  [PaymentMethodId.Hyp, PurchaseMethod.Hyp],
  [PaymentMethodId.ITunes, PurchaseMethod.ITunes],
  [PaymentMethodId.GooglePlay, PurchaseMethod.GooglePlay],
  [PaymentMethodId.Amazon, PurchaseMethod.Amazon],
  [PaymentMethodId.Roku, PurchaseMethod.Roku],
  [PaymentMethodId.SpinPro, PurchaseMethod.SpinPro],
  [PaymentMethodId.Yuno, PurchaseMethod.Yuno],
  [PaymentMethodId.Unsupported, PurchaseMethod.Unsupported],
]);

const ONLY_TYPES = new Map<string, PaymentMethodType>([
  [PaymentMethodId.Hyp, PaymentMethodType.Card],
  [PaymentMethodId.ITunes, PaymentMethodType.AppleStore],
  [PaymentMethodId.GooglePlay, PaymentMethodType.GoogleStore],
  [PaymentMethodId.Amazon, PaymentMethodType.AmazonStore],
  [PaymentMethodId.Roku, PaymentMethodType.Roku],
  [PaymentMethodId.SpinPro, PaymentMethodType.Oxxo],
  [PaymentMethodId.Voucher, PaymentMethodType.Voucher],
]);

export function mapPaymentMethodToPurchaseMethod(id: string): PurchaseMethod | undefined {
  return PURCHASE_METHODS.get(id);
}

/** Nothing for a method that takes several kinds of means, or none. */
export function mapPaymentMethodIdToPaymentMethodType(id: string): PaymentMethodType | undefined {
  return ONLY_TYPES.get(id);
}

/** Nothing after a checkout: only the provider knows what was chosen there. */
export function getUserSubscriptionPaymentMethodType(
  subscription: UserSubscriptionObject,
): PaymentMethodType | undefined {
  const type = subscription.isExternal() ? undefined : subscription.paymentInfo?.customerPaymentMethodType;
  if (type === PaymentMethodType.Checkout || type === PaymentMethodType.EmbeddedCheckout) return undefined;
  return type ?? mapPaymentMethodIdToPaymentMethodType(subscription.order.paymentMethodId);
}
