/*
 * The contract for plans and for the subscriptions a customer holds to them. `SubscriptionObject`
 * describes a plan, `UserSubscriptionObject` one customer's hold on it, and the changing
 * operations work on the latter. A start refers to an order that exists already, and a change or
 * an end can be previewed first. Plans sold by an application store come in through a separate,
 * optional service that links the purchase to the account.
 */
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import type { OfferObject } from '../../../model/commerce/OfferObject';
import type { Money, ProviderData } from '../../../model/commerce/paymentTypes';
import type { SubscriptionObject } from '../../../model/commerce/SubscriptionObject';
import type {
  BillingPayment,
  Proration,
  SubscriptionPayment,
  SubscriptionStartPayment,
  UnsubscribePreview,
  UserSubscriptionPaymentInfo,
} from '../../../model/commerce/subscriptionPayments';
import type { PaymentUpdateStatus } from '../../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import type { UserSubscriptionVoucher } from '../../../model/commerce/vouchers/voucherTypes';
import type { StoreRecord } from '../../../platform/applicationStore';

export interface SubscriptionStart extends Money {
  /**
   * The only value allowed, so a start cannot refer to anything but an order.
   */
  readonly referenceType: 'ORDER';
  /** The id of the order. */
  readonly referenceId: string;
  readonly productId: string;
  /**
   * The full record, whereas `updateSubscriptionPaymentMethod` takes just the numeric id.
   */
  readonly customerPaymentMethod: CustomerPaymentMethod;
  readonly userSubscriptionId?: string;
  /** Of a voucher. */
  readonly code?: string;
}

/**
 * Names the customer's subscription and the product to move to. The price and currency are passed
 * along and not looked up from the product by the caller's side of this contract.
 */
export interface PlanChange {
  readonly userSubscriptionId: string;
  readonly productId: string;
  readonly offeredPrice: number;
  readonly currency: string;
  readonly immediateUpgrade?: boolean;
  readonly prorationPreviewToken?: string;
}

/**
 * Asks about the same pair of subscription and product as `PlanChange`, but with the amount as
 * `Money` and room for a voucher code.
 */
export interface ProrationQuery extends Money {
  readonly userSubscriptionId: string;
  readonly productId: string;
  /** Of a voucher. */
  readonly code?: string;
}

/** What an application store says of a plan that it sells. */
export interface SubscriptionMetadata {
  /** An ISO 8601 duration. */
  readonly billingPeriod?: string;
  /**
   * Required even when there are none: a plan without offers has an empty list, while its billing
   * period may be left out.
   */
  readonly offers: readonly OfferObject[];
}

/** Ties what an application store has sold (`platform/applicationStore.ts`) to the account. */
export interface ExternalSubscriptionsService {
  /** The ids that the plans have in the store of this device. */
  getExternalSubscriptionIds(): Promise<string[]>;
  createSubscriptionMetadata(product: StoreRecord): Promise<SubscriptionMetadata>;
  /**
   * Takes the store's record of the purchase and answers the subscription on the account, so the
   * store must have completed its sale before.
   */
  linkExternalSubscription(purchase: StoreRecord): Promise<UserSubscriptionObject>;
}

export interface SubscriptionOperations {
  /**
   * Undefined where the adapter does not support store purchases, so callers must check it before
   * linking one.
   */
  readonly externalSubscriptionsService: ExternalSubscriptionsService | undefined;

  getSubscriptions(): Promise<SubscriptionObject[]>;
  getSubscriptionById(id: string): Promise<SubscriptionObject>;
  getMainSubscription(): Promise<SubscriptionObject>;

  getUserSubscriptions(): Promise<UserSubscriptionObject[]>;
  getUserSubscriptionsWithPaymentInfo(): Promise<UserSubscriptionObject[]>;
  getCurrentMainUserSubscriptions(): Promise<UserSubscriptionObject[]>;
  /**
   * The id is that of the plan, not of the customer's subscription, and several subscriptions can
   * come back for it.
   */
  getUserSubscriptionsBySubscriptionId(
    id: string,
    query?: { readonly allProducts?: boolean },
  ): Promise<UserSubscriptionObject[]>;
  getSubscriptionsPaymentInfo(): Promise<UserSubscriptionPaymentInfo[]>;

  startSubscription(start: SubscriptionStart): Promise<SubscriptionStartPayment>;
  getProration(query: ProrationQuery): Promise<Proration>;
  updateSubscription(change: PlanChange): Promise<void>;
  /**
   * Resolves with a status, so the outcome has to be read from the value and not taken from the
   * lack of a rejection.
   */
  updateSubscriptionPaymentMethod(userSubscriptionId: string, paymentMethodId: number): Promise<PaymentUpdateStatus>;
  getUnsubscribePreview(userSubscriptionId: string): Promise<UnsubscribePreview>;
  /**
   * Takes only the preview's token and no subscription id, so `getUnsubscribePreview` has to be
   * called first.
   */
  unsubscribeSubscription(unsubscribePreviewToken: string): Promise<void>;
  /**
   * Answers the subscription as it is afterwards, so use that record in place of the one passed
   * in. `unrevokeSubscription` answers nothing, and its caller has to read the subscription again.
   */
  revokeSubscription(revocation: {
    readonly userSubscription: UserSubscriptionObject;
    readonly forceImmediate?: boolean;
  }): Promise<UserSubscriptionObject>;
  unrevokeSubscription(userSubscription: UserSubscriptionObject): Promise<void>;

  payForSubscriptionBilling(billing: {
    readonly paymentId: string;
    readonly externalData?: ProviderData;
  }): Promise<BillingPayment>;
  getSubscriptionPayment(paymentId: string): Promise<SubscriptionPayment>;
  /**
   * The query object is required but its id is not: `{}` asks without naming a subscription.
   */
  getSubscriptionPayments(query: { readonly userSubscriptionId?: string }): Promise<SubscriptionPayment[]>;
  redeemUserSubscriptionVoucher(redemption: {
    readonly voucherCode: string;
    readonly userSubscriptionId: string;
  }): Promise<UserSubscriptionVoucher>;
}
