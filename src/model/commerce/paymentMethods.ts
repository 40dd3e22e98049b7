/** The values are the back office's, and part of translation keys. */
export enum PaymentMethodId {
  Stripe = 'stripe',
  Billing = 'billing',
  Adyen = 'adyen',
  Hyp = 'hyp',
  ITunes = 'itunes',
  GooglePlay = 'googleplay',
  Amazon = 'amazon',
  Roku = 'roku',
  SpinPro = 'spinpro',
  Voucher = 'voucher',
  Yuno = 'yuno',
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

/** The payment service provider. */
export enum PaymentSystem {
  Adyen = 'adyen',
  Stripe = 'stripe',
  Hyp = 'hyp',
  SpinPro = 'spinpro',
  Yuno = 'yuno',
}

/** The kind of a customer's means of payment. */
export enum PaymentMethodType {
  Card = 'card',
  Maestro = 'maestro',
  BoletoBancario = 'boleto_bancario',
  PayPal = 'paypal',
  Oxxo = 'oxxo',
  Choice = 'choice',
  Checkout = 'checkout',
  EmbeddedCheckout = 'embedded_checkout',
}

/** Belongs to a payment provider, and passes between its form and the back office unread. */
export type ProviderData = Readonly<Record<string, unknown>>;

export interface PaymentMethod {
  readonly id: PaymentMethodId;
  readonly paymentSystem?: PaymentSystem;
  /** It can pay on its own. */
  readonly primary: boolean;
}

export interface CustomerPaymentMethod {
  /** 0 for one that is not stored and only starts a payment. */
  readonly id: number;
  readonly type: PaymentMethodType;
  readonly paymentSystem: PaymentSystem;
  readonly externalId?: string;
  readonly externalData?: ProviderData;
  readonly displayData?: {
    readonly brand: string;
    readonly expiryMonth: number;
    readonly expiryYear: number;
    readonly lastFourDigits: string;
  };
}
