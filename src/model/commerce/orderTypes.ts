export enum OrderStatus {
  Unpaid = 'unpaid',
  /** The payment is being processed, or the delivery is still to come. */
  Pending = 'pending',
  Success = 'success',
  Canceled = 'canceled',
  PaymentFailed = 'paymentFailed',
  Failed = 'failed',
}

/** Where a list of orders comes from, which decides its columns and details. */
export enum OrderListItemType {
  Vrx8OrderBased = 'Vrx8OrderBased',
  Vrx7PurchasedProductsBased = 'Vrx7PurchasedProductsBased',
}

/** The values are the back office's field names. */
export enum SortOrdersBy {
  CreationDate = 'creationDate',
}

/** A product must pass all the filters of a query. */
export enum ProductFilter {
  Entitled = 'Entitled',
  NotEntitled = 'NotEntitled',
  Available = 'Available',
  HasOfferPrice = 'HasOfferPrice',
  HasPurchasedPrice = 'HasPurchasedPrice',
}

/** Which PIN authorises a purchase. The values are those of the settings. */
export enum PurchaseAuthorizationMethod {
  /** The main profile's. */
  MasterPin = 'MasterPin',
  PurchasePin = 'PurchasePin',
}
