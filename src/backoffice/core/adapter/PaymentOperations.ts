/*
 * The contract for paying through a provider. An order is created first, its payment is then
 * started or confirmed with data specific to the provider, and the order can be read again by its
 * id. Stored payment methods and vouchers are handled beside that path: an order names the method
 * it is paid with, and a voucher is priced for a method and a reference. Data that only a provider
 * understands passes through as `ProviderData`.
 */
import type { MWError } from '../../../core/errors';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import type { AdyenConfiguration, AdyenPaymentResponse } from '../../../model/commerce/gateways/adyenTypes';
import type { OrderObject } from '../../../model/commerce/OrderObject';
import type { PaymentObject } from '../../../model/commerce/PaymentObject';
import type {
  CheckoutPaymentStatus,
  Money,
  PaymentMethodId,
  PaymentMethodType,
  PaymentSystem,
  ProviderData,
} from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import type { Voucher } from '../../../model/commerce/vouchers/Voucher';
import type { AppliedVoucherDetails, VoucherReferenceType } from '../../../model/commerce/vouchers/voucherTypes';

export interface OrderRequest {
  readonly productId: string;
  /**
   * Means nothing without `currency`, so the two have to be changed together.
   */
  readonly offeredPrice: number;
  readonly currency: string;
  readonly paymentMethodId: PaymentMethodId;
  /** The id of the title, when the order is for one. */
  readonly assetUid?: string;
}

export interface NewPaymentMethod {
  readonly paymentSystem: PaymentSystem;
  readonly type: PaymentMethodType;
  readonly externalData: ProviderData;
  readonly createPlaceholder?: boolean;
}

/**
 * Extends `Money` because the details of a voucher are asked for against an amount, a payment
 * method and a reference. `getVoucher` needs the code alone.
 */
export interface VoucherQuery extends Money {
  readonly code: string;
  readonly paymentMethodId: PaymentMethodId;
  readonly referenceId: string;
  readonly referenceType: VoucherReferenceType;
}

export interface YunoPaymentService {
  getConfiguration(): Promise<ProviderData>;
  /** Both answer the session's id, which the provider's form is opened with. */
  startCheckoutSession(paymentId: string, returnUrl: string): Promise<string>;
  startAddPaymentMethodSession(returnUrl: string): Promise<string>;
}

/**
 * Orders whose money a payment provider takes, and the cards and vouchers that pay for them. An order or a payment is
 * never sent twice: when its answer is lost, the operation fails.
 */
export interface PaymentOperations {
  /**
   * Undefined where the adapter has no such service, so check it before offering this way to pay.
   */
  readonly yunoPaymentService: YunoPaymentService | undefined;

  /**
   * A rejection does not prove that no order was made, since the answer may have been lost on the
   * way back. Trying again blindly could create a second one.
   */
  createOrder(request: OrderRequest): Promise<OrderObject>;
  getOrderById(orderId: string): Promise<OrderObject>;
  /**
   * Answers nothing about the order. Read it again with `getOrderById` to see its new state.
   */
  cancelOrder(orderId: string): Promise<void>;

  /**
   * Takes the whole order and not its id, so the caller must have read or created it before.
   */
  startRepayment(request: {
    readonly order: OrderObject;
    readonly extraParameters?: ProviderData;
  }): Promise<PaymentObject>;
  getAdyenConfiguration(price: Money): Promise<AdyenConfiguration>;
  /**
   * Names the order by id, while `getAdyenConfiguration` knows only the price: the order has to
   * exist by the time of this call.
   */
  confirmAdyenPayment(confirmation: {
    readonly orderId: string;
    readonly details: ProviderData;
    readonly paymentData?: string;
  }): Promise<AdyenPaymentResponse>;
  getStripePublicKey(): Promise<string>;
  startStripeCustomerPortalSession(returnUrl: string): Promise<{ readonly url: string }>;
  completeCheckoutSession(checkout: {
    readonly checkoutSessionId: string;
    /**
     * Only the id and the status are promised here. Other fields of the subscription must be read
     * through the subscription operations.
     */
    readonly checkoutStatus: CheckoutPaymentStatus;
  }): Promise<Pick<UserSubscriptionObject, 'id' | 'status'>>;

  getCustomerPaymentMethods(system: PaymentSystem, type?: PaymentMethodType): Promise<CustomerPaymentMethod[]>;
  /**
   * Can resolve with undefined, so a caller must handle a missing method apart from a failed
   * request.
   */
  getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod | undefined>;
  /**
   * May also resolve without a method. Do not read an id from the answer before checking it.
   */
  addCustomerPaymentMethod(method: NewPaymentMethod): Promise<CustomerPaymentMethod | undefined>;
  /** Answers those that could not be deleted. */
  deleteCustomerPaymentMethods(ids: readonly number[]): Promise<{ readonly id: number; readonly error: MWError }[]>;
  getRemovableCards(system: PaymentSystem): Promise<CustomerPaymentMethod[]>;
  getAddCustomerPaymentMethodUrl(form: {
    readonly paymentSystem: PaymentSystem;
    readonly returnUrlPrefix: string;
  }): Promise<string>;

  getVoucher(code: string): Promise<Voucher>;
  getVoucherDetails(query: VoucherQuery): Promise<AppliedVoucherDetails>;
}
