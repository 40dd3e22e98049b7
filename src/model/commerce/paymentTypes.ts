/** The values are the back office's, and part of translation keys. */
export enum PaymentMethodId {
  Stripe = 'stripe',
  /** Charged to the operator's bill. */
  Billing = 'billing',
  Adyen = 'adyen',
  Hyp = 'hyp',
  ITunes = 'itunes',
  GooglePlay = 'googleplay',
  Amazon = 'amazon',
  Roku = 'roku',
  /** Cash, paid at an Oxxo store. */
  SpinPro = 'spinpro',
  /** Paid in full by a gift voucher. */
  Voucher = 'voucher',
  Yuno = 'yuno',
  /** Stands for every id that this client doesn't know. */
  Unsupported = 'unsupported',
}

/** The path that a purchase takes through an adapter. */
export enum PurchaseMethod {
  Voucher = 0,
  Stripe = 1,
  Billing = 2,
  Adyen = 3,
  Hyp = 4,
  ITunes = 5,
  GooglePlay = 6,
  Amazon = 7,
  Roku = 8,
  SpinPro = 9,
  Yuno = 10,
  Unsupported = 11,
}

/** The payment service provider. Each value is the id of the payment method that uses it. */
export enum PaymentSystem {
  Adyen = 'adyen',
  Stripe = 'stripe',
  Hyp = 'hyp',
  SpinPro = 'spinpro',
  Yuno = 'yuno',
}

/** Only a primary method can pay on its own; the others are offered beside one that accepts them. */
export enum PaymentMethodRank {
  Primary = 0,
  Secondary = 1,
  Special = 2,
}

/** The kind of a customer's means of payment. The values are the back office's. */
export enum PaymentMethodType {
  Card = 'card',
  BoletoBancario = 'boleto_bancario',
  Maestro = 'maestro',
  AppleStore = 'apple_store',
  GoogleStore = 'google_store',
  AmazonStore = 'amazon_store',
  PayPal = 'paypal',
  Roku = 'roku',
  Oxxo = 'oxxo',
  Voucher = 'voucher',
  /** Pix. */
  Choice = 'choice',
  /** The provider's own checkout page. */
  Checkout = 'checkout',
  /** The provider's checkout form inside the application. */
  EmbeddedCheckout = 'embedded_checkout',
}

/** The application store that sells to a device, as the back office names it. */
export enum SalesChannel {
  Amazon = 'amazon',
  AppStore = 'appStore',
  GooglePlay = 'googlePlay',
  Roku = 'roku',
}

/** The outcome of a hosted checkout, as its return address carries it. */
export enum CheckoutPaymentStatus {
  Success = 'success',
  Cancel = 'cancel',
}

/** Belongs to a payment provider, and passes between its form and the back office unread. */
export type ProviderData = Readonly<Record<string, unknown>>;

/** In the major unit of its currency: 4.99, not 499. */
export interface Money {
  readonly amount: number;
  /** An ISO 4217 code; "" where the operator names none. */
  readonly currency: string;
}
