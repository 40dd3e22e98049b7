import { PaymentMethodId, PaymentMethodType, PurchaseMethod } from './paymentTypes';
import type { UserSubscriptionObject } from './UserSubscriptionObject';

/** The path of a purchase, and the means of payment where the method takes only one kind. */
const METHODS: Readonly<Record<PaymentMethodId, readonly [PurchaseMethod, PaymentMethodType?]>> = {
  [PaymentMethodId.Voucher]: [PurchaseMethod.Voucher, PaymentMethodType.Voucher],
  [PaymentMethodId.Stripe]: [PurchaseMethod.Stripe],
  [PaymentMethodId.Billing]: [PurchaseMethod.Billing],
  [PaymentMethodId.Adyen]: [PurchaseMethod.Adyen],
  [PaymentMethodId.Hyp]: [PurchaseMethod.Hyp, PaymentMethodType.Card],
  [PaymentMethodId.ITunes]: [PurchaseMethod.ITunes, PaymentMethodType.AppleStore],
  [PaymentMethodId.GooglePlay]: [PurchaseMethod.GooglePlay, PaymentMethodType.GoogleStore],
  [PaymentMethodId.Amazon]: [PurchaseMethod.Amazon, PaymentMethodType.AmazonStore],
  [PaymentMethodId.Roku]: [PurchaseMethod.Roku, PaymentMethodType.Roku],
  [PaymentMethodId.SpinPro]: [PurchaseMethod.SpinPro, PaymentMethodType.Oxxo],
  [PaymentMethodId.Yuno]: [PurchaseMethod.Yuno],
  [PaymentMethodId.Unsupported]: [PurchaseMethod.Unsupported],
};

export function mapPaymentMethodToPurchaseMethod(id: PaymentMethodId): PurchaseMethod {
  return METHODS[id][0];
}

/** Nothing for a method that takes several kinds of means, or none. */
export function mapPaymentMethodIdToPaymentMethodType(id: PaymentMethodId): PaymentMethodType | undefined {
  return METHODS[id][1];
}

/** Nothing after a checkout: only the provider knows what was chosen there. */
export function getUserSubscriptionPaymentMethodType(
  subscription: UserSubscriptionObject,
): PaymentMethodType | undefined {
  const type = subscription.isExternal() ? undefined : subscription.paymentInfo?.customerPaymentMethodType;
  if (type === PaymentMethodType.Checkout || type === PaymentMethodType.EmbeddedCheckout) return undefined;
  return type ?? mapPaymentMethodIdToPaymentMethodType(subscription.order.paymentMethodId);
}
