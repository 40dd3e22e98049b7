import { addDays } from '../../../../core/dates';
import { fieldsOf, numberOf, textOf } from '../../../../core/lenient';
import type { WireRecord } from '../../../../core/wire';
import { readEach, readRecord } from '../../../../core/wire';
import type { CustomerPaymentMethod } from '../../../../model/commerce/CustomerPaymentMethod';
import {
  createStripePlaceholderCard,
  createYunoPaymentMethodPlaceholder,
} from '../../../../model/commerce/CustomerPaymentMethod';
import {
  AdyenBillingPaymentConfirmationRequiredError,
  AdyenPaymentConfirmationRequiredError,
} from '../../../../model/commerce/gateways/adyenErrors';
import { isAdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenMappings';
import { AdyenPaymentResultCode } from '../../../../model/commerce/gateways/adyenTypes';
import { getPaymentMethod } from '../../../../model/commerce/PaymentMethod';
import { PaymentStatus } from '../../../../model/commerce/PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from '../../../../model/commerce/paymentTypes';
import type {
  BankSlipInfo,
  BillingPayment,
  OxxoPaymentInfo,
  SubscriptionPayment,
  UserSubscriptionPaymentDetails,
} from '../../../../model/commerce/subscriptionPayments';
import { bankSlipOfPaymentResponse } from './AdyenMapper';
import { customerPaymentMethodsFromJson } from './CustomerPaymentMethodMapper';
import { subscriptionStatusFromJson } from './PaymentInfoMapper';
import { paymentStatusFromJson } from './PaymentMapper';
import { mapPaymentMethodId } from './paymentMethodIds';

const DAYS_TO_PAY_IN_CASH = 7;

/** For what only the provider knows. */
const PLACEHOLDERS: Readonly<Record<PaymentSystem, (() => CustomerPaymentMethod) | undefined>> = {
  [PaymentSystem.Stripe]: createStripePlaceholderCard,
  [PaymentSystem.Yuno]: createYunoPaymentMethodPlaceholder,
  [PaymentSystem.Adyen]: undefined,
  [PaymentSystem.Hyp]: undefined,
  [PaymentSystem.SpinPro]: undefined,
};

export function subscriptionPaymentFromJson(json: unknown): SubscriptionPayment {
  const wire = readRecord(json, 'payment');
  const { fields } = wire;
  const common = {
    creationDate: new Date(wire.timeMs('creationDate')),
    paymentMethodId: mapPaymentMethodId(fields.paymentMethodId),
    status: paymentStatusFromJson(fields.status),
  };
  const type = customerPaymentMethodTypeOf(json);
  return {
    ...common,
    id: wire.id('id'),
    orderId: wire.id('referenceId'),
    productId: wire.id('productId'),
    accountId: textOf(fields.accountId),
    amount: wire.number('amount'),
    currency: textOf(fields.currency),
    description: textOf(fields.description),
    message: textOf(fields.message) || undefined,
    paymentType: textOf(fields.paymentType) || undefined,
    endDate: wire.optionalDate('endDate'),
    periodStart: new Date(wire.timeMs('periodStart')),
    periodEnd: new Date(wire.timeMs('periodEnd')),
    automatic: fields.automatic === true,
    attempts: numberOf(fields.attempts),
    nextAttemptDate: wire.optionalDate('nextAttemptDate'),
    immediateUpgrade: fields.immediateUpgrade === true,
    discountedAmount: wire.optionalNumber('discountedAmount'),
    voucherRedeemId: wire.optionalId('voucherRedeemId'),
    userSubscription: userSubscriptionDetailsOf(wire.record('userSubscription')),
    bankSlipInfo:
      type === PaymentMethodType.BoletoBancario ? bankSlipOf(wire.optionalRecord('pgwAdditionalData')) : undefined,
    oxxo: type === PaymentMethodType.Oxxo ? oxxoPaymentOf(wire, common) : undefined,
  };
}

/** The oldest first, in whatever order they come. */
export function subscriptionPaymentsFromJson(json: unknown): SubscriptionPayment[] {
  return readEach(json ?? [], 'payments', subscriptionPaymentFromJson).sort(
    (one, other) => +one.periodStart - +other.periodStart || +one.creationDate - +other.creationDate,
  );
}

/** The raw type: of what pays a slip or in cash, nothing need be stored. */
export function customerPaymentMethodTypeOf(payment: unknown): unknown {
  return fieldsOf(fieldsOf(fieldsOf(payment).userSubscription).customerPaymentMethod).type;
}

/** Fails where the provider still wants to ask the shopper; the failure has the payment, to go on with. */
export function billingPaymentFromJson(json: unknown): BillingPayment {
  const { payment: paymentJson, extraParameters } = fieldsOf(json);
  const payment = subscriptionPaymentFromJson(paymentJson);
  const { adyenResponse } = fieldsOf(extraParameters);
  if (!isAdyenPaymentResponse(adyenResponse)) return { payment };
  const billing = { payment, paymentProviderResponse: adyenResponse };
  try {
    return { ...billing, bankSlipInfo: bankSlipOfPaymentResponse(adyenResponse) };
  } catch (error) {
    if (!(error instanceof AdyenPaymentConfirmationRequiredError)) throw error;
    throw new AdyenBillingPaymentConfirmationRequiredError(error.message, adyenResponse, error.cancellable, billing);
  }
}

function userSubscriptionDetailsOf(wire: WireRecord): UserSubscriptionPaymentDetails {
  const { currency, referenceType, currentPeriodStart, currentPeriodEnd } = wire.fields;
  return {
    id: wire.id('id'),
    productId: wire.id('shopProductId'),
    referenceId: wire.id('referenceId'),
    referenceType: textOf(referenceType),
    status: subscriptionStatusFromJson(wire.fields.status),
    amount: wire.number('amount'),
    currency: textOf(currency),
    currentPeriodStart: textOf(currentPeriodStart),
    currentPeriodEnd: textOf(currentPeriodEnd),
    customerPaymentMethod: customerPaymentMethodOf(wire),
  };
}

/** After a checkout only the provider knows the card. Nothing where none has been given yet. */
function customerPaymentMethodOf(wire: WireRecord): CustomerPaymentMethod | undefined {
  const { customerPaymentMethod, paymentMethodId } = wire.fields;
  // One that can't be read must not lose the bill.
  if (customerPaymentMethod) return customerPaymentMethodsFromJson([customerPaymentMethod])[0];
  const { paymentSystem } = getPaymentMethod(mapPaymentMethodId(paymentMethodId));
  return paymentSystem && PLACEHOLDERS[paymentSystem]?.();
}

/** Nothing before the viewer has asked for it. */
function bankSlipOf(provider: WireRecord | undefined): BankSlipInfo | undefined {
  if (provider?.fields.resultCode !== AdyenPaymentResultCode.PresentToShopper) return undefined;
  return { reference: provider.text('reference'), downloadUrl: provider.text('paymentLink') };
}

function oxxoPaymentOf(
  wire: WireRecord,
  { paymentMethodId, status, creationDate }: Pick<SubscriptionPayment, 'paymentMethodId' | 'status' | 'creationDate'>,
): OxxoPaymentInfo | undefined {
  if (paymentMethodId !== PaymentMethodId.SpinPro || status !== PaymentStatus.InProgress) return undefined;
  return {
    reference: wire.record('pgwAdditionalData').text('reference'),
    expirationDate: addDays(creationDate, DAYS_TO_PAY_IN_CASH),
  };
}
