import type { ProviderData } from './paymentTypes';
import { PaymentMethodType, PaymentSystem } from './paymentTypes';

const NOT_STORED = 0;

export interface CardDisplayData {
  readonly brand: string;
  readonly expiryMonth: number;
  readonly expiryYear: number;
  readonly lastFourDigits: string;
}

/** A customer's stored means of payment, or one that only starts a payment. Its type decides which fields it has. */
export interface CustomerPaymentMethod {
  /** 0 for one that is not stored. */
  readonly id: number;
  readonly type: PaymentMethodType;
  readonly paymentSystem: PaymentSystem;
  /** The provider's reference: empty for a card without one, absent for a Maestro card that is not confirmed yet. */
  readonly externalId?: string;
  readonly externalData?: ProviderData;
  readonly displayData?: CardDisplayData;
  /** The PayPal account. */
  readonly shopperEmail?: string;
  /** Where a hosted checkout returns to. */
  readonly successUrl?: string;
  readonly cancelUrl?: string;
  /** Where an embedded checkout returns to. */
  readonly returnUrl?: string;
}

export function createStripePlaceholderCard(): CustomerPaymentMethod {
  return {
    id: NOT_STORED,
    type: PaymentMethodType.Card,
    paymentSystem: PaymentSystem.Stripe,
    externalId: '',
    displayData: { brand: '', expiryMonth: 0, expiryYear: 0, lastFourDigits: '' },
  };
}

export function createStripeCheckout(successUrl: string, cancelUrl: string): CustomerPaymentMethod {
  return {
    id: NOT_STORED,
    type: PaymentMethodType.Checkout,
    paymentSystem: PaymentSystem.Stripe,
    successUrl,
    cancelUrl,
  };
}

export function createOxxoPaymentMethod(): CustomerPaymentMethod {
  return { id: NOT_STORED, type: PaymentMethodType.Oxxo, paymentSystem: PaymentSystem.SpinPro };
}

export function createYunoPaymentMethod(returnUrl: string): CustomerPaymentMethod {
  return { id: NOT_STORED, type: PaymentMethodType.EmbeddedCheckout, paymentSystem: PaymentSystem.Yuno, returnUrl };
}

export function createYunoPaymentMethodPlaceholder(): CustomerPaymentMethod {
  return createYunoPaymentMethod('');
}

/** Whether the viewer pays anew for each billing. */
export function isNonRecurringPaymentMethodType(type: PaymentMethodType): boolean {
  const { Maestro, BoletoBancario, Choice } = PaymentMethodType;
  return [Maestro, BoletoBancario, Choice].includes(type);
}

export function isNonRecurringPaymentMethod(method: CustomerPaymentMethod): boolean {
  return isNonRecurringPaymentMethodType(method.type);
}

export function isAppStoreManagedPaymentMethod(type: PaymentMethodType): boolean {
  const { AppleStore, GoogleStore, AmazonStore, Roku } = PaymentMethodType;
  return [AppleStore, GoogleStore, AmazonStore, Roku].includes(type);
}
