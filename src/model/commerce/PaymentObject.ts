import type { AdyenPaymentResponse } from './gateways/adyenTypes';
import type { PaymentStatus } from './PaymentStatus';
import type { PaymentMethodId } from './paymentTypes';

/** What a provider's form needs to finish a payment. */
export interface PaymentCustomProperties {
  [PaymentMethodId.Stripe]?: { readonly clientSecret: string; readonly publicApiKey: string };
  [PaymentMethodId.Adyen]?: { readonly response: AdyenPaymentResponse };
  [PaymentMethodId.Yuno]?: { readonly action: YunoPaymentAction };
}

/** What Yuno's form does once the back office has what the viewer has entered. */
export enum YunoPaymentAction {
  None = 0,
  ContinuePayment = 1,
}

/** One payment of an order. */
export class PaymentObject {
  customProperties: PaymentCustomProperties = {};

  constructor(
    readonly id: string,
    readonly orderId: string,
    readonly paymentMethodId: PaymentMethodId,
    readonly status: PaymentStatus,
    readonly creationDate: Date,
    readonly amount: number,
    readonly currency: string,
    readonly description = '',
    /** From the provider or the back office. */
    readonly message = '',
    readonly endDate?: Date,
  ) {}
}
