import type { MWError } from '../../../core/errors';
import type { Pages } from '../../../core/pages';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import type { AdyenConfiguration, AdyenPaymentResponse } from '../../../model/commerce/gateways/adyenTypes';
import type { OrderList, OrderObject } from '../../../model/commerce/OrderObject';
import type { OrderStatus, ProductFilter } from '../../../model/commerce/orderTypes';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import type { PaymentObject } from '../../../model/commerce/PaymentObject';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type {
  CheckoutPaymentStatus,
  Money,
  PaymentMethodId,
  PaymentMethodType,
  PaymentSystem,
  ProviderData,
  PurchaseMethod,
} from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import type { Voucher } from '../../../model/commerce/vouchers/Voucher';
import type { AppliedVoucherDetails, VoucherReferenceType } from '../../../model/commerce/vouchers/voucherTypes';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ProductType } from '../../../model/media/mediaTypes';
import type { ProductObject as CatalogueProduct } from '../../../model/media/ProductObject';

export type Purchase =
  /** Charged to the operator's bill. */
  | { readonly productId: string; readonly offerId?: string; readonly media?: MediaObject }
  /** Whose payment a provider has taken. */
  | PaidOrder
  | {
      readonly voucher: string;
      /** Given: the result holds what the voucher unlocks, in pages of that size. */
      readonly pageSize?: number;
    };

export interface PaidOrder {
  readonly orderId: string;
  readonly media: MediaObject;
  /** Of an order that is paid again, its status before that: until it changes, the back office hasn't noticed yet. */
  readonly orderStatus?: OrderStatus;
}

export interface PurchaseResult {
  readonly productId: string;
  /** What is the customer's now. Absent where it could not be read again: the purchase stands all the same. */
  readonly result?: MediaObject | Pages<MediaObject>;
  readonly updatedOrder?: OrderObject;
  readonly needToRefreshChannels?: boolean;
}

export interface OrderRequest {
  readonly productId: string;
  readonly offeredPrice: number;
  readonly currency: string;
  readonly paymentMethodId: PaymentMethodId;
  /** The id of the title, when the order is for one. */
  readonly assetUid?: string;
}

export interface OrdersQuery {
  /** Counted from 1. */
  readonly page?: number;
  readonly size?: number;
  /** The newest first. */
  readonly sort?: boolean;
  readonly orderStatus?: string;
}

export interface NewPaymentMethod {
  readonly paymentSystem: PaymentSystem;
  readonly type: PaymentMethodType;
  readonly externalData: ProviderData;
  readonly createPlaceholder?: boolean;
}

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

/** An order or a payment is never sent twice: when its answer is lost, the operation fails. */
export interface PurchaseOperations {
  readonly yunoPaymentService: YunoPaymentService | undefined;

  getProducts(query: {
    readonly filters?: readonly ProductFilter[];
    readonly productType?: ProductType;
  }): Promise<CatalogueProduct[]>;
  getProductById(productId: string): Promise<ProductObject>;
  purchase(method: PurchaseMethod, purchase: Purchase): Promise<PurchaseResult>;
  unsubscribe(method: PurchaseMethod, subscription: { readonly productId: string }): Promise<void>;

  createOrder(request: OrderRequest): Promise<OrderObject>;
  getOrderById(orderId: string): Promise<OrderObject>;
  getOrderList(query?: OrdersQuery): Promise<OrderList>;
  cancelOrder(orderId: string): Promise<void>;

  getPaymentMethods(): Promise<PaymentMethod[]>;
  startRepayment(request: {
    readonly order: OrderObject;
    readonly extraParameters?: ProviderData;
  }): Promise<PaymentObject>;
  getAdyenConfiguration(price: Money): Promise<AdyenConfiguration>;
  confirmAdyenPayment(confirmation: {
    readonly orderId: string;
    readonly details: ProviderData;
    readonly paymentData?: string;
  }): Promise<AdyenPaymentResponse>;
  getStripePublicKey(): Promise<string>;
  startStripeCustomerPortalSession(returnUrl: string): Promise<{ readonly url: string }>;
  completeCheckoutSession(checkout: {
    readonly checkoutSessionId: string;
    readonly checkoutStatus: CheckoutPaymentStatus;
  }): Promise<Pick<UserSubscriptionObject, 'id' | 'status'>>;

  getCustomerPaymentMethods(system: PaymentSystem, type?: PaymentMethodType): Promise<CustomerPaymentMethod[]>;
  getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod | undefined>;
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
