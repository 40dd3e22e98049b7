import { endpoint, kept } from '../../core/http/endpoint';
import { Vrx8Query, Vrx8Service } from './paths';

const { Payments, Shop, Vouchers } = Vrx8Service;

/** All that costs money, which no start asks for. As in `Vrx8Endpoints`, the first row that fits an address wins. */
export const ShopEndpoints = {
  getProductsWithOffersById: endpoint('GET', Shop, `${Vrx8Query.Pricing}/:assetId`),
  getProducts: endpoint('GET', Shop, Vrx8Query.ProductsByIds),
  getExternalSubscriptionIds: endpoint('GET', Shop, Vrx8Query.ProductsExternalIds),
  getProductById: endpoint('GET', Shop, `${Vrx8Query.Products}/:productId`),

  getOrders: endpoint('GET', Shop, Vrx8Query.OrdersForAccount),
  getOwned: endpoint('GET', Shop, Vrx8Query.MyLibrary),
  cancelOrder: endpoint('PUT', Shop, `${Vrx8Query.OrderCancel}/:orderId`),
  createOrder: endpoint('POST', Shop, Vrx8Query.Order),
  getOrderById: endpoint('GET', Shop, `${Vrx8Query.Order}/:orderId`),
  startPaymentProcess: endpoint('PUT', Shop, `${Vrx8Query.Order}/:orderId`),

  getCustomerPaymentMethods: endpoint('GET', Payments, Vrx8Query.CustomerPaymentMethods),
  addCustomerPaymentMethod: endpoint('POST', Payments, Vrx8Query.CustomerPaymentMethods),
  getCustomerPaymentMethod: endpoint('GET', Payments, `${Vrx8Query.CustomerPaymentMethods}/:paymentMethodId`),
  deleteCustomerPaymentMethod: endpoint('DELETE', Payments, `${Vrx8Query.CustomerPaymentMethods}/:paymentMethodId`),
  getHypAddCustomerPaymentMethodUrl: endpoint('GET', Payments, Vrx8Query.HypAddPaymentMethodUrl),
  getAdyenConfiguration: endpoint('GET', Payments, Vrx8Query.AdyenConfiguration),
  confirmAdyenPayment: endpoint('POST', Payments, Vrx8Query.AdyenConfirmPayment),
  getStripePublicKey: endpoint('GET', Payments, Vrx8Query.StripePublicKey),
  startStripeCustomerPortalSession: endpoint('POST', Payments, Vrx8Query.StripeStartCustomerPortalSession),
  completeStripeCheckoutSession: endpoint('POST', Payments, Vrx8Query.StripeCheckoutSessionCompleted),
  getYunoConfiguration: endpoint('GET', Payments, Vrx8Query.YunoConfiguration),
  startYunoCheckoutSession: endpoint('POST', Payments, Vrx8Query.YunoPayments),
  startYunoAddPaymentMethodSession: endpoint('POST', Payments, Vrx8Query.YunoStartAddPaymentMethodCheckout),
  getPaymentMethods: endpoint('GET', Payments, Vrx8Query.PaymentsPublic),
  startPaymentTransaction: endpoint('POST', Payments, Vrx8Query.PaymentsPublic),
  getPayment: endpoint('GET', Payments, `${Vrx8Query.PaymentsPublic}/:paymentId`),

  getVoucherDetails: endpoint('POST', Vouchers, Vrx8Query.VouchersApply),
  redeemVoucher: endpoint('POST', Vouchers, Vrx8Query.RedeemVoucher),
  getVoucher: endpoint('GET', Vouchers, `${Vrx8Query.Vouchers}/:code`),
} as const;

export const SubscriptionEndpoints = {
  getUserSubscriptions: kept('subscriptions', Shop, Vrx8Query.UserSubscriptions),
  getUserSubscriptionsBySubscriptionId: endpoint('GET', Shop, `${Vrx8Query.UserSubscription}/:subscriptionId`),
  updateSubscription: endpoint('PUT', Shop, Vrx8Query.UpdateSubscriptions),
  revokeSubscription: endpoint('POST', Shop, Vrx8Query.RevokeSubscriptions),
  unrevokeSubscription: endpoint('POST', Shop, Vrx8Query.RestoreSubscription),
  unsubscribeSubscription: endpoint('POST', Shop, Vrx8Query.UnsubscribeSubscription),
  linkAmazonSubscription: endpoint('POST', Shop, Vrx8Query.LinkAmazonSubscription),
  linkAppleStoreSubscription: endpoint('POST', Shop, Vrx8Query.LinkAppleSubscription),
  linkGooglePlaySubscription: endpoint('POST', Shop, Vrx8Query.LinkGoogleSubscription),
  getSubscriptions: endpoint('GET', Shop, Vrx8Query.PublicSubscription),
  /** The main one answers to "main", too. */
  getSubscriptionById: endpoint('GET', Shop, `${Vrx8Query.PublicSubscription}/:subscriptionId`),

  getSubscriptionsPaymentInfo: endpoint('GET', Payments, Vrx8Query.SubscriptionInfo),
  getSubscriptionPayments: endpoint('GET', Payments, Vrx8Query.SubscriptionPayments),
  startSubscription: endpoint('POST', Payments, Vrx8Query.StartSubscription),
  updateSubscriptionPaymentMethod: endpoint('POST', Payments, Vrx8Query.SubscriptionChangePayment),
  payForSubscriptionBilling: endpoint('POST', Payments, Vrx8Query.SubscriptionPayForBilling),
  getProration: endpoint('POST', Payments, Vrx8Query.ProrationPreview),
  getUnsubscribePreview: endpoint('POST', Payments, Vrx8Query.UnsubscribePreview),
} as const;
