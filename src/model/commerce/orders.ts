import type { PaymentMethodId } from './paymentMethods';

/** In the major unit of its currency: 4.99, not 499. */
export interface Money {
  readonly amount: number;
  /** An ISO 4217 code. */
  readonly currency: string;
}

export enum ProductFilter {
  Entitled = 'Entitled',
  NotEntitled = 'NotEntitled',
  Available = 'Available',
  HasOfferPrice = 'HasOfferPrice',
  HasPurchasedPrice = 'HasPurchasedPrice',
}

export enum OrderStatus {
  Unpaid = 'unpaid',
  Pending = 'pending',
  Success = 'success',
  Canceled = 'canceled',
  PaymentFailed = 'paymentFailed',
  Failed = 'failed',
}

export interface OrderObject {
  readonly id: string;
  readonly productId: string;
  readonly productName: string;
  readonly paymentMethodId: PaymentMethodId;
  readonly price: number;
  /** An order from an application store may have none. */
  readonly currency?: string;
  readonly creationDate: Date;
  readonly orderStatus: OrderStatus;
  readonly userSubscriptionId?: string;
  readonly mediaId?: string;
}

export enum OrderListItemType {
  Vrx8OrderBased = 'Vrx8OrderBased',
  Vrx7PurchasedProductsBased = 'Vrx7PurchasedProductsBased',
}

export interface OrderList {
  readonly type: OrderListItemType;
  readonly content: readonly { readonly productName: string; readonly order?: OrderObject }[];
  readonly totalElements: number;
}

export enum PaymentStatus {
  Pending = 'Pending',
  PendingAuthorization = 'PendingAuthorization',
  InProgress = 'InProgress',
  Success = 'Success',
  Error = 'Error',
}

export interface PaymentObject extends Money {
  readonly id: string;
  readonly orderId: string;
  readonly paymentMethodId: PaymentMethodId;
  readonly status: PaymentStatus;
  readonly creationDate: Date;
}
