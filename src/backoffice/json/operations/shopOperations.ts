import { forwardTo } from '../../../core/forwardTo';
import type { PaymentOperations } from '../../core/adapter/PaymentOperations';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { SubscriptionOperations } from '../../core/adapter/SubscriptionOperations';
import { loadShop, loadUserSubscriptions } from '../shop/loadShop';
import type { Operations } from '../Vrx8CatalogAdapter';

/** The two services stand with the adapter. */
type Service = 'externalSubscriptionsService' | 'yunoPaymentService';

type ShopOperations = Omit<PurchaseOperations & PaymentOperations & SubscriptionOperations, Service>;

export const shopOperations: Operations<ShopOperations, 'getProducts' | 'unsubscribe'> = {
  ...forwardTo(loadUserSubscriptions, 'getUserSubscriptions'),
  ...forwardTo(
    loadShop,
    'getPaymentMethods',
    'getProductById',
    'getProductContents',
    'purchase',
    'getOrderList',

    'createOrder',
    'getOrderById',
    'cancelOrder',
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
  ),

  async *getOwned({ pageSize, source }) {
    return yield* (await loadShop()).getOwned(this, pageSize, source);
  },
};
