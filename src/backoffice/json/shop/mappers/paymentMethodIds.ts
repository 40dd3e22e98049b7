import { PaymentMethodId } from '../../../../model/commerce/paymentTypes';

export function mapPaymentMethodId(id: unknown): PaymentMethodId {
  return Object.values(PaymentMethodId).find((known) => known === id) ?? PaymentMethodId.Unsupported;
}

/** Nothing for a price that any method may pay. */
export function mapOptionalPaymentMethodId(id: unknown): PaymentMethodId | undefined {
  return id ? mapPaymentMethodId(id) : undefined;
}
