import type { CustomerPaymentMethod } from './CustomerPaymentMethod';
import type { AdyenPaymentResponse } from './gateways/adyenTypes';
import type { PaymentStatus } from './PaymentStatus';
import type { Money, PaymentMethodId, PaymentMethodType, PaymentSystem, ProviderData } from './paymentTypes';
import type { ExternalSubscriptionType, PaymentActionType, SubscriptionStatus } from './subscriptionTypes';

/** What the viewer shows at the till to pay in cash. */
export interface OxxoPaymentInfo {
  readonly reference: string;
  readonly expirationDate: Date;
}

export interface OxxoReceipt extends OxxoPaymentInfo {
  readonly email: string;
  readonly price: number;
  readonly currency: string;
}

export interface BankSlipInfo {
  /** The slip's line of digits. */
  readonly reference: string;
  readonly downloadUrl: string;
}

export interface PaymentAction {
  readonly type: PaymentActionType;
  readonly clientSecret: string;
}

/** How a subscription is paid. */
export interface UserSubscriptionPaymentInfo {
  readonly userSubscriptionId: string;
  readonly status: SubscriptionStatus;
  readonly paymentSystem: PaymentSystem;
  readonly customerPaymentMethodType: PaymentMethodType;
  readonly customerPaymentMethodId?: number;
  readonly paidUntil?: Date;
  readonly requiredAction?: PaymentAction;
  readonly oxxoPaymentInfo?: OxxoPaymentInfo;
}

/** A subscription as its payments know it. */
export interface UserSubscriptionPaymentDetails extends Money {
  readonly id: string;
  readonly productId: string;
  readonly referenceId: string;
  readonly referenceType: string;
  readonly status: SubscriptionStatus;
  /** This and the next are ISO 8601 times. */
  readonly currentPeriodStart: string;
  readonly currentPeriodEnd: string;
  readonly customerPaymentMethod: CustomerPaymentMethod | undefined;
}

export interface SubscriptionStartPayment {
  readonly userSubscriptionId: string;
  readonly subscriptionStatus: SubscriptionStatus;
  readonly customerPaymentMethodType: PaymentMethodType;
  readonly bankSlip?: BankSlipInfo;
  readonly oxxoPaymentInfo?: OxxoPaymentInfo;
  readonly checkoutSessionId?: string;
  readonly checkoutUrl?: string;
  /** Whether the back office has heard of the payment at all isn't known. */
  readonly isUnanswered?: boolean;
}

/** The payment for one billing period. */
export interface SubscriptionPayment extends Money {
  readonly id: string;
  readonly orderId: string;
  readonly productId: string;
  readonly accountId: string;
  readonly paymentMethodId: PaymentMethodId;
  readonly status: PaymentStatus;
  readonly description: string;
  readonly message?: string;
  readonly paymentType?: string;
  readonly creationDate: Date;
  readonly endDate?: Date;
  readonly periodStart: Date;
  readonly periodEnd: Date;
  /** The back office charges it without the customer. */
  readonly automatic: boolean;
  readonly attempts: number;
  readonly nextAttemptDate?: Date;
  readonly immediateUpgrade: boolean;
  readonly discountedAmount?: number;
  readonly voucherRedeemId?: string;
  readonly userSubscription: UserSubscriptionPaymentDetails;
  readonly bankSlipInfo?: BankSlipInfo;
  readonly oxxo?: OxxoPaymentInfo;
}

export interface BillingPayment {
  readonly payment: SubscriptionPayment;
  readonly paymentProviderResponse?: AdyenPaymentResponse;
  readonly bankSlipInfo?: BankSlipInfo;
  /** In the provider's own form, and nowhere else. The viewer has still to pay it. */
  readonly hasShownSlip?: boolean;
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

/** A purchase in an application store, for the back office to link to the account. */
export type ExternalSubscription = {
  /** The store's id of the product; at Amazon, that of the term. */
  readonly productId: string;
  /** As the store reports it. */
  readonly transactionDate: number | string;
  readonly externalData: ProviderData;
} & (
  | { readonly type: ExternalSubscriptionType.Amazon; readonly receiptId: string; readonly userId: string }
  | { readonly type: ExternalSubscriptionType.Apple; readonly receipt: string }
  | { readonly type: ExternalSubscriptionType.Google; readonly purchaseToken: string }
);
