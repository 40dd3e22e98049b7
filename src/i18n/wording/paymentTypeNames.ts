import { PaymentMethodType } from '../../model/commerce/paymentTypes';
import type { TextKey } from '../textKeys';

/** What was chosen on a provider's page, only the provider knows. */
const KEYS: { readonly [Type in PaymentMethodType]?: TextKey } = {
  [PaymentMethodType.Card]: 'subscription.result.paymentTypes.creditCard',
  [PaymentMethodType.Maestro]: 'subscription.result.paymentTypes.maestro',
  [PaymentMethodType.BoletoBancario]: 'subscription.result.paymentTypes.boletoBancario',
  [PaymentMethodType.AppleStore]: 'subscription.result.paymentTypes.appleAppStore',
  [PaymentMethodType.GoogleStore]: 'subscription.result.paymentTypes.googlePlayStore',
  [PaymentMethodType.AmazonStore]: 'subscription.result.paymentTypes.amazon',
  [PaymentMethodType.PayPal]: 'subscription.result.paymentTypes.payPal',
  [PaymentMethodType.Roku]: 'subscription.result.paymentTypes.roku',
  [PaymentMethodType.Oxxo]: 'subscription.result.paymentTypes.oxxo',
  [PaymentMethodType.Voucher]: 'subscription.result.paymentTypes.voucher',
  [PaymentMethodType.Choice]: 'subscription.result.paymentTypes.pix',
};

export function getPaymentMethodTypeDescriptionKey(type: PaymentMethodType | undefined): TextKey | undefined {
  return type && KEYS[type];
}
