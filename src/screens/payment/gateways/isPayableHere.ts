import { AdyenPaymentMethodType } from '../../../model/commerce/gateways/adyenTypes';
import { isFormUsable } from '../../../model/commerce/PaymentMethod';
import { isTV } from '../../../platform/flags';

/** No arrow keys find the way to the many fields of a slip, and no television opens PayPal's window. */
export function isPayableHere(type: AdyenPaymentMethodType): boolean {
  if (type === AdyenPaymentMethodType.PayPal) return !isTV;
  return isFormUsable({ needsPointer: type === AdyenPaymentMethodType.BoletoBancario });
}
