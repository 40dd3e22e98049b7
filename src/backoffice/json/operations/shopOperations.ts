import type { BackOfficeOperations } from '../../core/BackOfficeAdapter';
import { loadShop, loadUserSubscriptions } from '../shop/loadShop';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

/** The operations that the shop has under the same names. A start reads them, so they are nothing but names. */
const NAMES = [
  'getProductById',
  'purchase',
  'createOrder',
  'getOrderById',
  'getOrderList',
  'cancelOrder',
  'getPaymentMethods',
  'startRepayment',
  'getAdyenConfiguration',
  'confirmAdyenPayment',
  'getStripePublicKey',
  'startStripeCustomerPortalSession',
  'completeCheckoutSession',
  'getCustomerPaymentMethods',
  'getCustomerPaymentMethodById',
  'addCustomerPaymentMethod',
  'deleteCustomerPaymentMethods',
  'getRemovableCards',
  'getAddCustomerPaymentMethodUrl',
  'getVoucher',
  'getVoucherDetails',
  'getSubscriptions',
  'getSubscriptionById',
  'getMainSubscription',
  'getUserSubscriptions',
  'getUserSubscriptionsWithPaymentInfo',
  'getCurrentMainUserSubscriptions',
  'getUserSubscriptionsBySubscriptionId',
  'getSubscriptionsPaymentInfo',
  'startSubscription',
  'getProration',
  'updateSubscription',
  'updateSubscriptionPaymentMethod',
  'getUnsubscribePreview',
  'unsubscribeSubscription',
  'revokeSubscription',
  'unrevokeSubscription',
  'payForSubscriptionBilling',
  'getSubscriptionPayment',
  'getSubscriptionPayments',
  'redeemUserSubscriptionVoucher',
] as const;

type Name = (typeof NAMES)[number];

/** Each gets the adapter before its arguments. */
type Shop = {
  readonly [Operation in Name]: (
    adapter: Vrx8CatalogAdapter,
    ...values: Parameters<BackOfficeOperations[Operation]>
  ) => ReturnType<BackOfficeOperations[Operation]>;
};

const open = (name: Name): Promise<Partial<Shop>> =>
  name === 'getUserSubscriptions' ? loadUserSubscriptions() : loadShop();

export const shopOperations = Object.fromEntries(
  NAMES.map((name) => [
    name,
    async function (this: Vrx8CatalogAdapter, ...values: unknown[]) {
      return Reflect.apply((await open(name))[name] as () => unknown, undefined, [this, ...values]);
    },
  ]),
);
