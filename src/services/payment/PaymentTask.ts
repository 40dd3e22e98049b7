import type {
  AdyenDetails,
  AdyenPaymentMethodFilter,
  AdyenPaymentResponse,
} from '../../model/commerce/gateways/adyenTypes';
import type { YunoPaymentMethodType } from '../../model/commerce/gateways/yunoTypes';
import type { PaymentCustomProperties } from '../../model/commerce/PaymentObject';
import type { Money, ProviderData } from '../../model/commerce/paymentTypes';

/**
 * What a provider's form pays for, and all that it knows of it: that may be a film, a subscription, one of its bills or
 * a new means of payment.
 */
export interface PaymentTask {
  readonly amount: Money;
  /** By default, the viewer may pay with whatever the provider offers. */
  readonly allowed?: AdyenPaymentMethodFilter;
  /** The same for an embedded checkout. By default, whatever the client can go on with. */
  readonly allowedTypes?: readonly YunoPaymentMethodType[];
  /** What the viewer enters is kept for the next time, without being asked. */
  readonly isStored?: boolean;
  /** Given where access ends in fewer days than a bank slip takes. */
  readonly slipDays?: number;
  /** Answers the session that an embedded checkout is drawn for. */
  open?(): Promise<string>;
  /** Asked once for each press, with what the viewer has entered. Answers how the form goes on. */
  pay(entered?: ProviderData): Promise<PaymentCustomProperties>;
  /** Hands on what the viewer has answered the bank. */
  confirm?(details: AdyenDetails): Promise<AdyenPaymentResponse>;
  /** The provider has what it wanted. */
  finish(): void;
  /** Refused, which the form tells by itself (`isRefusal`), or nobody knows what became of it. */
  abandon(error: unknown): void;
}
