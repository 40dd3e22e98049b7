import { PaymentMethodType } from '../../model/commerce/paymentTypes';
import type { TextKey } from '../textKeys';

const NAMES = {
  [PaymentMethodType.Card]: 'creditCard',
  [PaymentMethodType.Maestro]: 'maestro',
  [PaymentMethodType.BoletoBancario]: 'boletoBancario',
  [PaymentMethodType.AppleStore]: 'appleAppStore',
  [PaymentMethodType.GoogleStore]: 'googlePlayStore',
  [PaymentMethodType.AmazonStore]: 'amazon',
  [PaymentMethodType.PayPal]: 'payPal',
  [PaymentMethodType.Roku]: 'roku',
  [PaymentMethodType.Oxxo]: 'oxxo',
  [PaymentMethodType.Voucher]: 'voucher',
  [PaymentMethodType.Choice]: 'pix',
  [PaymentMethodType.Checkout]: 'none',
  [PaymentMethodType.EmbeddedCheckout]: 'none',
} as const;

export function getPaymentMethodTypeDescriptionKey(type: PaymentMethodType | undefined): TextKey | undefined {
  const name = type && NAMES[type];
  return name && `subscription.result.paymentTypes.${name}`;
}
