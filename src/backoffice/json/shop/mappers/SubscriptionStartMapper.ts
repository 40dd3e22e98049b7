import { MWError, notSupported } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { readRecord } from '../../../../core/wire';
import type { CustomerPaymentMethod } from '../../../../model/commerce/CustomerPaymentMethod';
import { isAdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenMappings';
import { areCustomerPaymentMethodsSupported } from '../../../../model/commerce/PaymentMethod';
import type { ProviderData } from '../../../../model/commerce/paymentTypes';
import { PaymentMethodType, PaymentSystem } from '../../../../model/commerce/paymentTypes';
import type { SubscriptionPayment, SubscriptionStartPayment } from '../../../../model/commerce/subscriptionPayments';
import type { SubscriptionStart } from '../../../core/adapter/SubscriptionOperations';
import { bankSlipOfPaymentResponse } from './AdyenMapper';
import { subscriptionStatusFromJson } from './PaymentInfoMapper';

const { BoletoBancario, Maestro, Checkout, EmbeddedCheckout, Oxxo } = PaymentMethodType;

/** With the id of a stored means of payment, or with what the provider must know of another one. */
export function subscriptionStartToJson({ customerPaymentMethod, productId, ...start }: SubscriptionStart): object {
  const { id, type, paymentSystem } = customerPaymentMethod;
  const isStored = areCustomerPaymentMethodsSupported(paymentSystem) && type !== Checkout && type !== EmbeddedCheckout;
  return {
    ...start,
    productId: Number(productId),
    customerPaymentMethodId: isStored ? id : undefined,
    extraParameters: extraParametersOf(customerPaymentMethod),
  };
}

/** What the viewer must do next, if anything. `payments` are those of the subscription. */
export function subscriptionStartFromJson(
  json: unknown,
  { type, paymentSystem }: CustomerPaymentMethod,
  payments: readonly SubscriptionPayment[],
): SubscriptionStartPayment {
  const wire = readRecord(json, 'start');
  const { subscription } = wire.fields;
  const bankSlip = isAdyenPaymentResponse(subscription) ? bankSlipOfPaymentResponse(subscription) : undefined;
  const start = {
    userSubscriptionId: wire.id('userSubscriptionId'),
    subscriptionStatus: subscriptionStatusFromJson(wire.fields.status),
    customerPaymentMethodType: type,
  };
  switch (type) {
    case BoletoBancario:
      if (!bankSlip) throw incomplete('Missing Boleto Bancario bank slip info');
      return { ...start, bankSlip };
    case Oxxo: {
      const oxxoPaymentInfo = payments.at(-1)?.oxxo;
      if (!oxxoPaymentInfo) throw incomplete('Missing OXXO payment info');
      return { ...start, oxxoPaymentInfo };
    }
    case Checkout: {
      if (paymentSystem !== PaymentSystem.Stripe) throw notSupported(`A checkout of ${paymentSystem}`);
      const session = wire.record('checkoutSession');
      return { ...start, checkoutSessionId: session.id('id'), checkoutUrl: session.text('url') };
    }
    case EmbeddedCheckout:
      if (paymentSystem !== PaymentSystem.Yuno) throw notSupported(`An embedded checkout of ${paymentSystem}`);
      return { ...start, checkoutSessionId: wire.record('checkoutSession').id('checkout_session') };
    default:
      return start;
  }
}

function extraParametersOf(method: CustomerPaymentMethod): ProviderData | undefined {
  const { type, externalData, successUrl, cancelUrl, returnUrl } = method;
  if (type === BoletoBancario || type === Maestro) return externalData;
  if (type === Checkout) return { successUrl, cancelUrl };
  return type === EmbeddedCheckout ? { returnUrl } : undefined;
}

function incomplete(message: string): MWError {
  return new MWError(MWErrorType.BOBadResponse, message);
}
