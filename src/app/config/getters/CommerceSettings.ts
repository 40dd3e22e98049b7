/*
 * Tells what can be bought, restored or redeemed. Most getters pass on a key of Purchases or
 * Subscriptions, which is the operator's wish alone. The flow type comes from the features of the
 * platform instead, and restoring weighs the operator's choice against the stores that the build
 * knows.
 */
import { PurchaseFlowType } from '../../../platform/appConfig';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import { isIAPAvailableOnAnyPlatform, isIAPEnabled, isIAPSupported } from '../inAppPurchase';
import { RecordingSettings } from './RecordingSettings';

/** Purchases, subscriptions and vouchers. */
export abstract class CommerceSettings extends RecordingSettings {
  get externalSubscriptionRestoreEnabled(): boolean {
    // True on a device without a store of its own, provided that some other platform has one where
    // a subscription could have been bought.
    const isSoldElsewhere = !isIAPSupported && isIAPAvailableOnAnyPlatform;
    switch (this.tree.Subscriptions.ExternalSubscriptionRestore.EnabledPlatforms) {
      case 'IAPPlatforms':
        return isIAPEnabled;
      case 'NonIAPPlatforms':
        return isSoldElsewhere;
      case 'All':
        return isIAPEnabled || isSoldElsewhere;
      // Also takes in "None" and words that nobody knows, so a slip in the layer turns restoring
      // off.
      default:
        return false;
    }
  }

  get purchaseFlowType() {
    // A platform that names no flow sells nothing, whatever the operator's keys say:
    // purchasesSupported needs both.
    return getPlatformFeatures().Purchase ?? PurchaseFlowType.Disabled;
  }

  get vodPurchasesEnabled() {
    return this.tree.Purchases.VodPurchasesEnabled;
  }

  get subscriptionPurchasesEnabled() {
    return this.tree.Purchases.SubscriptionPurchasesEnabled;
  }

  get isSvodUnsubscribeEnabled() {
    return this.tree.Purchases.SvodUnsubscribeEnabled;
  }

  get isCheckSubscriptionStateEnabled() {
    return this.tree.Subscriptions.EnabledCheckSubscriptionState;
  }

  get isBlockingWithoutSubsriptionEnabled() {
    return this.tree.Subscriptions.EnabledBlockingWithoutSubsription;
  }

  get isSubscriptionsRefundsEnabled() {
    return this.tree.Subscriptions.EnabledRefunds;
  }

  get isManagePlansAfterUnrevokeEnabled() {
    return this.tree.Subscriptions.ManagePlansAfterUnrevoke;
  }

  get voucherSubscriptionsEnabled() {
    return this.tree.Subscriptions.EnabledVoucherSubscriptions;
  }

  get voucherInRegistrationEnabled() {
    return this.tree.Subscriptions.EnabledVoucherInRegistration;
  }

  get subscriptionRedeemCodeEnabled() {
    return this.tree.Subscriptions.RedeemCodeEnabled;
  }

  get enabledRichPlansFirst() {
    return this.tree.Subscriptions.EnabledRichPlansFirst;
  }

  /**
   * Stays above 0 whatever a layer says, as mergeLayer drops 0 and less.
   */
  get validateActiveSubscriptionDelay() {
    return this.tree.Subscriptions.ValidateActiveSubscriptionDelay;
  }

  get subscriptionsEnabled() {
    return this.tree.Subscriptions.EnabledSubscriptions;
  }
}
