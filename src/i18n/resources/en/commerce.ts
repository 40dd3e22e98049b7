import { externalSubscription, iap } from './applicationStores';
import { cardErrors, cards } from './cards';
import { cancelSubscription, managedElsewhere, manageTile } from './manageSubscription';
import { orderDetails } from './orders';
import { oxxo, oxxoReceipt, oxxoReceiptPopup } from './oxxo';
import { noActiveSubscription } from './packages';
import { changePlan, planChangeErrors, planChangeTile, restoredPlan, viewPlan } from './planChange';
import { purchaseDialog, purchaseErrors } from './purchase';
import { changedPaymentMethod, payForBilling, paymentTile, pendingPayment } from './subscriptionPayments';
import {
  bankSlip,
  paymentStatus,
  subscriptionActivation,
  subscriptionPeriods,
  subscriptionResult,
  summaryTile,
} from './subscriptionResults';
import {
  checkSubscriptionScreen,
  restoreSubscription,
  subscriptionPurchase,
  subscriptionStates,
  subscriptionTile,
} from './subscriptions';
import { packages } from './upsell';
import { vouchers } from './vouchers';

/** Stripe reports these either as the code of an error or as the reason why a card was declined. */
const cardProblems = {
  expired_card: 'This card has expired.',
  incorrect_cvc: 'The security code is incorrect.',
  incorrect_number: 'The card number is incorrect.',
  incorrect_zip: 'The postal code is incorrect.',
  invalid_cvc: 'Check the security code.',
  invalid_expiry_month: 'Check the expiry month.',
  invalid_expiry_year: 'Check the expiry year.',
  invalid_number: 'Check the card number.',
  processing_error: 'The card couldn’t be processed. Please try again.',
};

export const payments = {
  enterFields: 'Press OK to type.',
  leaveFields: 'To leave the fields, press nothing for 15 seconds.',
  scanCode: 'Pix: scan the code with your bank’s app.',
  buyWithPrice: 'Buy for {{price}}',
  inProgress: 'Purchase in progress',
  rentWithPrice: 'Rent for {{price}}',
  unavailable: 'Not for sale at the moment',
  showPricesIn: 'Show prices in',
  retry: 'Try again',
  method: {
    ...cards,
    ...changedPaymentMethod,
    stripe: 'Card',
    billing: 'Add to my bill',
    adyen: 'Online payment',
    hyp: 'Card',
    itunes: 'App Store',
    googleplay: 'Google Play',
    amazon: 'Amazon Appstore',
    roku: 'Roku',
    spinpro: 'Cash at OXXO',
    voucher: 'Voucher',
    yuno: 'Online payment',
    unsupported: 'Other',
  },
  dialog: {
    rentalExpiresDays_one: 'Yours to watch for {{count}} day',
    rentalExpiresDays_other: 'Yours to watch for {{count}} days',
    rentalExpiresHours_one: 'Yours to watch for {{count}} hour',
    rentalExpiresHours_other: 'Yours to watch for {{count}} hours',
    rentalExpiresMinutes_one: 'Yours to watch for {{count}} minute',
    rentalExpiresMinutes_other: 'Yours to watch for {{count}} minutes',
    subscriptionExpiresYears_one: 'year',
    subscriptionExpiresYears_other: '{{count}} years',
    subscriptionExpiresMonths_one: 'month',
    subscriptionExpiresMonths_other: '{{count}} months',
    subscriptionExpiresWeeks_one: 'week',
    subscriptionExpiresWeeks_other: '{{count}} weeks',
    subscriptionExpiresDays_one: 'day',
    subscriptionExpiresDays_other: '{{count}} days',
    subscriptionExpiresHours: '{{count}} h',
    subscriptionExpiresMinutes: '{{count}} min',
    subscriptionExpiresSeconds: '{{count}} s',
    error: {
      notAvailable: 'The payment didn’t go through. Try again later, or pay another way.',
      noAuthorization: 'Your payment was refused',
    },
    ...purchaseDialog,
  },
  error: {
    ...purchaseErrors,
    ...cardErrors,
    other: 'The payment didn’t go through (error {{type}}).',
    adyen: {
      generic: { message: 'The payment didn’t go through. Check your details, or pay another way.' },
      cvcDeclined: cardProblems.incorrect_cvc,
      invalidBillingAddress: 'Check the billing address.',
      invalidSocialSecurityNumber: 'Check the identification number.',
      threeDNotAuthenticated: 'Your bank couldn’t confirm that it’s you.',
    },
    transaction: {
      locationForbidden: 'Purchases aren’t available where you are.',
      vpnForbidden: 'Turn off your VPN or proxy to make a purchase.',
    },
    type: {
      api_connection_error: 'We couldn’t reach the payment service. Check your connection.',
      api_error: 'The payment service has a problem. Please try again later.',
    },
    code: {
      ...cardProblems,
      card_decline_rate_limit_exceeded: 'This card was declined too often. Try another one.',
      incomplete_zip: 'The postal code is incomplete.',
      invalid_card_type: 'This kind of card isn’t accepted.',
      payment_intent_action_required: 'Confirm the payment with your bank.',
      postal_code_invalid: 'Check the postal code.',
    },
    decline_code: {
      ...cardProblems,
      generic_decline: 'The card was declined. Try another one.',
      insufficient_funds: 'There isn’t enough money on this card.',
      subscription_payment_intent_requires_action: 'Confirm the payment with your bank.',
    },
  },
  card: { expires: 'Expires', current: 'In use' },
  paymentIsBeingProcessed: 'Your payment is being processed.',
  bankSlip,
  order: { assetsList: { number: 'No.' } },
  orderDetails,
  oxxo,
  vouchers,
};

export const subscription = {
  checkSubscriptionScreen,
  ...subscriptionStates,
  purchase: subscriptionPurchase,
  activation: subscriptionActivation,
  paymentStatus,
  ...subscriptionPeriods,
  cancelSubscription,
  restore: { ...restoreSubscription, ...restoredPlan },
  changePlan,
  viewPlan,
  error: planChangeErrors,
  externalSubscription: { ...externalSubscription, noActiveSubscription },
  iap,
  redeemCode: 'Redeem a gift',
  managePaymentMethods: 'Payment cards',
  tile: { ...subscriptionTile, ...manageTile, ...planChangeTile, ...paymentTile, ...summaryTile },
  ...managedElsewhere,
  ...packages,
  payForBilling,
  pendingPayment,
  planOptionLabel: { nonRecurring: 'Doesn’t renew' },
  voucher: {
    discountedUntil: 'discounted until {{until}}',
    discountedFrom: '{{price}} from {{from}}',
    lostAmountWarning: '{{lostAmount}} of your voucher will be lost',
  },
  returnPolicyDescription: 'Cost of return: {{price}} / {{period}}',
  oxxoReceiptPopup,
  oxxoReceipt,
  result: {
    ...subscriptionResult,
    paymentTypes: {
      creditCard: 'Card',
      maestro: 'Maestro',
      boletoBancario: 'Boleto Bancário',
      appleAppStore: 'App Store',
      googlePlayStore: 'Google Play',
      amazon: 'Amazon Appstore',
      payPal: 'PayPal',
      roku: 'Roku',
      oxxo: 'OXXO',
      voucher: 'Voucher',
      pix: 'Pix',
      none: 'None',
    },
  },
};
