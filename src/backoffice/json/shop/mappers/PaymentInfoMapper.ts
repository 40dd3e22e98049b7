import { textOf } from '../../../../core/lenient';
import type { WireRecord } from '../../../../core/wire';
import { readEach, readRecord } from '../../../../core/wire';
import { PaymentMethodType, PaymentSystem } from '../../../../model/commerce/paymentTypes';
import type { PaymentAction, UserSubscriptionPaymentInfo } from '../../../../model/commerce/subscriptionPayments';
import { PaymentActionType, SubscriptionStatus } from '../../../../model/commerce/subscriptionTypes';
import { findOneOf, readOneOf } from './readOneOf';

/** In the provider's words. */
const STRIPE_ACTIONS = new Map<unknown, PaymentActionType>([
  ['requires_action', PaymentActionType.StripeConfirmCardPayment],
  ['requires_payment_method', PaymentActionType.StripePaymentMethodRequired],
]);

/** After a payment in the provider's own checkout the back office doesn't know with what was paid. */
const CHECKOUTS: Readonly<Record<PaymentSystem, PaymentMethodType | undefined>> = {
  [PaymentSystem.Stripe]: PaymentMethodType.Checkout,
  [PaymentSystem.Yuno]: PaymentMethodType.EmbeddedCheckout,
  [PaymentSystem.Adyen]: undefined,
  [PaymentSystem.Hyp]: undefined,
  [PaymentSystem.SpinPro]: undefined,
};

export function subscriptionPaymentInfosFromJson(json: unknown): UserSubscriptionPaymentInfo[] {
  return readEach(json ?? [], 'paymentInfos', (item) => {
    const wire = readRecord(item, 'paymentInfo');
    const paymentSystem = readOneOf(wire, 'paymentSystem', PaymentSystem);
    const customerPaymentMethodType = paymentMethodTypeOf(wire, paymentSystem);
    const isStripeCard = paymentSystem === PaymentSystem.Stripe && customerPaymentMethodType === PaymentMethodType.Card;
    const requiredAction = isStripeCard ? requiredActionOf(wire.optionalRecord('extraParameters')) : undefined;
    return {
      userSubscriptionId: wire.id('userSubscriptionId'),
      status: subscriptionStatusFromJson(
        wire.fields.status,
        requiredAction?.type === PaymentActionType.StripeConfirmCardPayment,
      ),
      paymentSystem,
      customerPaymentMethodType,
      customerPaymentMethodId: wire.optionalNumber('customerPaymentMethodId'),
      paidUntil: wire.optionalDate('paidUntil'),
      requiredAction,
    };
  });
}

/** An unknown one counts as started, unless the bank still asks: the order and the bills tell the rest. */
export function subscriptionStatusFromJson(status: unknown, isAskedByBank = false): SubscriptionStatus {
  const { CreationIncomplete, Started } = SubscriptionStatus;
  return findOneOf(status, SubscriptionStatus) ?? (isAskedByBank ? CreationIncomplete : Started);
}

/** One that this client doesn't know must not lose the rest, nor count as a form that was left before anything was paid. */
function paymentMethodTypeOf(wire: WireRecord, system: PaymentSystem): PaymentMethodType {
  const told = textOf(wire.fields.customerPaymentMethodType);
  if (told) return findOneOf(told, PaymentMethodType) ?? PaymentMethodType.Checkout;
  return CHECKOUTS[system] ?? readOneOf(wire, 'customerPaymentMethodType', PaymentMethodType);
}

function requiredActionOf(parameters: WireRecord | undefined): PaymentAction | undefined {
  const type = STRIPE_ACTIONS.get(parameters?.fields.paymentStatus);
  return type && { type, clientSecret: textOf(parameters?.fields.clientSecret) };
}
