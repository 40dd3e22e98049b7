/*
 * Decides what can be bought, redeemed, cancelled or restored on this device. Switches from the
 * configuration are combined with the platform's purchase flow and with the features that the back
 * office supports. The derived settings build on one another: purchasesSupported needs a switch
 * and a flow, and isAnythingForSale in turn joins it with subscriptions and sales on the bill. A
 * change to a base setting therefore reaches further than its own name suggests.
 */
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { PurchaseAuthorizationMethod } from '../../../model/commerce/orderTypes';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Configuration } from '../Configuration';
import { isIAPAvailableOnAnyPlatform, isIAPEnabled, isIAPSupported } from '../inAppPurchase';

/** Purchases, subscriptions and vouchers. */
export const commerce = {
  // A platform that states no flow counts as Disabled, which switches off both purchasesSupported
  // and isSoldOnBill.
  purchaseFlowType: () => getPlatformFeatures().Purchase ?? PurchaseFlowType.Disabled,
  vodPurchasesEnabled: ['Purchases.VodPurchasesEnabled', 'flag', false],
  // Concerns films: it needs their switch as well as a purchase flow.
  purchasesSupported: (settings: Configuration) =>
    settings.vodPurchasesEnabled && settings.purchaseFlowType !== PurchaseFlowType.Disabled,
  // Leaves out the purchase flow, so earlier orders can be listed on a device that can't buy.
  areOrdersListed: (settings: Configuration) =>
    settings.vodPurchasesEnabled && settings.isFeatureBOSupported(BODependantFeatures.OrderHistory),
  isPurchaseAllowed: (settings: Configuration) => settings.purchasesSupported,
  /** Whether an account may have to pay for anything. */
  isAnythingForSale: (settings: Configuration) =>
    settings.purchasesSupported ||
    settings.subscriptionPurchasesEnabled ||
    settings.subscriptionsEnabled ||
    settings.isSoldOnBill,
  /** "MasterPin" or "PurchasePin". */
  configuredAuthorizationMethod: ['Purchases.AuthorizationMethod', 'text', 'MasterPin'],
  // PurchasePin needs both the configured value and the back office's support. Everything else, an
  // unknown text included, ends as MasterPin.
  purchaseAuthorizationMethod: (settings: Configuration) =>
    settings.configuredAuthorizationMethod === PurchaseAuthorizationMethod.PurchasePin &&
    settings.isFeatureBOSupported(BODependantFeatures.PurchasePin)
      ? PurchaseAuthorizationMethod.PurchasePin
      : PurchaseAuthorizationMethod.MasterPin,
  subscriptionPurchasesEnabled: ['Purchases.SubscriptionPurchasesEnabled', 'flag', false],
  /** Matches are wherever that is possible, also where films aren't for sale. */
  isSoldOnBill: (settings: Configuration) =>
    settings.purchaseFlowType !== PurchaseFlowType.Disabled &&
    settings.isFeatureBOSupported(BODependantFeatures.PurchasesOnBill),
  /** They are shown also where none is sold: who has one may end it. */
  arePackagesOnBill: (settings: Configuration) => settings.isFeatureBOSupported(BODependantFeatures.PurchasesOnBill),
  isSvodUnsubscribeEnabled: ['Purchases.SvodUnsubscribeEnabled', 'flag', false],
  voucherRedemptionSwitchedOn: ['Purchases.VoucherRedemptionEnabled', 'flag', false],
  // With the switch on but no Vouchers support in the back office, the result is false.
  voucherRedemptionEnabled: (settings: Configuration) =>
    settings.voucherRedemptionSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.Vouchers),
  stripePostalCodeHidden: ['Stripe.HidePostalCode', 'flag', false],

  subscriptionsSwitchedOn: ['Subscriptions.EnabledSubscriptions', 'flag', false],
  // Independent of subscriptionPurchasesEnabled, which has its own switch and asks nothing of the
  // back office.
  subscriptionsEnabled: (settings: Configuration) =>
    settings.subscriptionsSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.Subscriptions),
  voucherSubscriptionsEnabled: ['Subscriptions.EnabledVoucherSubscriptions', 'flag', false],
  voucherInRegistrationEnabled: ['Subscriptions.EnabledVoucherInRegistration', 'flag', false],
  subscriptionRedeemCodeEnabled: ['Subscriptions.RedeemCodeEnabled', 'flag', false],
  subscriptionStateCheckSwitchedOn: ['Subscriptions.EnabledCheckSubscriptionState', 'flag', false],
  // Doesn't require subscriptionsEnabled: the check has its own switch and shares only the back
  // office condition.
  isCheckSubscriptionStateEnabled: (settings: Configuration) =>
    settings.subscriptionStateCheckSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.Subscriptions),
  isBlockingWithoutSubsriptionEnabled: ['Subscriptions.EnabledBlockingWithoutSubsription', 'flag', false],
  enabledRichPlansFirst: ['Subscriptions.EnabledRichPlansFirst', 'flag', true],
  validateActiveSubscriptionDelay: ['Subscriptions.ValidateActiveSubscriptionDelay', 'seconds', 300],
  isManagePlansAfterUnrevokeEnabled: ['Subscriptions.ManagePlansAfterUnrevoke', 'flag', false],
  isSubscriptionsRefundsEnabled: ['Subscriptions.EnabledRefunds', 'flag', false],
  /** "IAPPlatforms", "NonIAPPlatforms", "All" or "None". */
  externalSubscriptionRestorePlatforms: ['Subscriptions.ExternalSubscriptionRestore.EnabledPlatforms', 'text', 'None'],
  externalSubscriptionRestoreEnabled: (settings: Configuration) => {
    // True on a device without in-app purchase when some other platform has it, so a subscription
    // may have been bought there.
    const isSoldElsewhere = !isIAPSupported && isIAPAvailableOnAnyPlatform;
    switch (settings.externalSubscriptionRestorePlatforms) {
      case 'IAPPlatforms':
        return isIAPEnabled;
      case 'NonIAPPlatforms':
        return isSoldElsewhere;
      case 'All':
        // Either case suffices. Where neither holds, "All" still gives false.
        return isIAPEnabled || isSoldElsewhere;
      // Covers the fallback "None" and also any misspelt value, so an unknown text leaves the
      // restore off.
      default:
        return false;
    }
  },
} as const;
