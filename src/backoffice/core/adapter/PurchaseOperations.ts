import type { Pages } from '../../../core/pages';
import type { OrderList, OrderObject } from '../../../model/commerce/OrderObject';
import type { ProductFilter } from '../../../model/commerce/orderTypes';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { PurchaseMethod } from '../../../model/commerce/paymentTypes';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ProductType } from '../../../model/media/mediaTypes';
import type { ProductObject as CatalogueProduct } from '../../../model/media/ProductObject';

export enum OwnedSource {
  All = 'all',
  Rented = 'rented',
  Bought = 'bought',
}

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
  /** Its payment had failed before. */
  readonly isPaidAgain?: boolean;
  /** There was nothing to take, and it is delivered by itself. */
  readonly isFree?: boolean;
}

export interface PurchaseResult {
  readonly productId: string;
  /** What is the customer's now. Absent where it could not be read again: the purchase stands all the same. */
  readonly result?: MediaObject | Pages<MediaObject>;
  readonly updatedOrder?: OrderObject;
  readonly needToRefreshChannels?: boolean;
}

export interface OrdersQuery {
  /** Counted from 1. */
  readonly page?: number;
  readonly size?: number;
  /** The newest first. */
  readonly sort?: boolean;
  readonly orderStatus?: string;
}

/** What is for sale, and what has been bought. A purchase is never sent twice: when its answer is lost, it fails. */
export interface PurchaseOperations {
  getProducts(query: {
    readonly filters?: readonly ProductFilter[];
    readonly productType?: ProductType;
  }): Promise<CatalogueProduct[]>;
  getProductById(productId: string): Promise<ProductObject>;
  /** All that can be watched with it. */
  getProductContents(productId: string): Promise<Pages<MediaObject>>;
  getPaymentMethods(): Promise<PaymentMethod[]>;
  purchase(method: PurchaseMethod, purchase: Purchase): Promise<PurchaseResult>;
  unsubscribe(method: PurchaseMethod, subscription: { readonly productId: string }): Promise<void>;

  getOwned(query: { readonly pageSize: number; readonly source: OwnedSource }): Pages<MediaObject>;
  getOrderList(query?: OrdersQuery): Promise<OrderList>;
}
