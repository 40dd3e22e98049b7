import type { ProductObject } from '../media/ProductObject';
import type { Money, OrderObject, PaymentStatus } from './orders';
import type { PaymentMethodType, PaymentSystem, ProviderData } from './paymentMethods';

/** A group of plans that can be subscribed to. */
export interface SubscriptionObject {
  readonly id: string;
  readonly name: string;
  readonly description: string;
  readonly mainSubscription: boolean;
  readonly products: readonly ProductObject[];
  /** In seconds. */
  readonly trialPeriod: number;
  /** An ISO 8601 duration: how long access goes on after a renewal has failed. */
  readonly gracePeriod?: string;
}

export enum UserSubscriptionStatus {
  Active = 'Active',
  ActivationSoon = 'ActivationSoon',
  Delayed = 'Delayed',
  GracePeriod = 'GracePeriod',
  Paused = 'Paused',
  Suspended = 'Suspended',
  Cancelled = 'Cancelled',
}

/** How far its purchase and payment have come. */
export enum SubscriptionStatus {
  Started = 'Started',
  Pending = 'Pending',
  Unpaid = 'Unpaid',
  Cancelled = 'Cancelled',
  Error = 'Error',
  CreationInProgress = 'CreationInProgress',
  CreationIncomplete = 'CreationIncomplete',
}

export enum PaymentUpdateStatus {
  Assigned = 'Assigned',
  Succeeded = 'Succeeded',
  Processing = 'Processing',
  RequiresAction = 'RequiresAction',
  RequiresPaymentMethod = 'RequiresPaymentMethod',
  RequiresConfirmation = 'RequiresConfirmation',
}

export interface SubscriptionPaymentInfo {
  readonly userSubscriptionId: string;
  readonly status: SubscriptionStatus;
  readonly paymentSystem: PaymentSystem;
  readonly customerPaymentMethodType: PaymentMethodType;
  readonly customerPaymentMethodId?: number;
}

/** The viewer's own subscription to one plan. */
export interface UserSubscriptionObject {
  readonly id: string;
  readonly status: UserSubscriptionStatus;
  readonly product: ProductObject;
  readonly subscription: SubscriptionObject;
  readonly order: OrderObject;
  /** It was cancelled, and ends with its current period. */
  readonly revoked: boolean;
  readonly paymentInfo?: SubscriptionPaymentInfo;
}

export interface SubscriptionStartPayment {
  readonly userSubscriptionId: string;
  readonly subscriptionStatus: SubscriptionStatus;
  readonly customerPaymentMethodType: PaymentMethodType;
  readonly checkoutSessionId?: string;
  readonly checkoutUrl?: string;
}

export interface SubscriptionPayment extends Money {
  readonly id: string;
  readonly status: PaymentStatus;
}

export interface BillingPayment {
  readonly payment: SubscriptionPayment;
  readonly paymentProviderResponse?: ProviderData;
}

/** What a change of plan costs now. */
export interface Proration {
  readonly prorationAmount: number;
  readonly prorationPreviewToken?: string;
}

export interface UnsubscribePreview {
  readonly amountToRefund: number;
  readonly currency: string;
  readonly unsubscribePreviewToken: string;
}
