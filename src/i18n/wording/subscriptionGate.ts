import { OrderStatus } from '../../model/commerce/orderTypes';
import { getPaymentMethod } from '../../model/commerce/PaymentMethod';
import { PaymentMethodId, PaymentMethodType } from '../../model/commerce/paymentTypes';
import { SubscriptionStatus, UserSubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import {
  getUserSubscriptionInternalStatus,
  UserSubscriptionInternalStatus,
} from '../../model/commerce/userSubscriptionState';
import type { Translate } from '../i18n';
import { getPaymentMethodTypeDescriptionKey } from './paymentTypeNames';

interface GateTexts {
  readonly title: string;
  readonly description: string;
}

const { Cancelled, Paused, Suspended } = UserSubscriptionStatus;

/** Why an account may not watch, and what to do about it. Where no plan is sold, what it has may still be `isPayable`. */
export function getCheckSubscriptionInfoMessages(
  t: Translate,
  isPurchaseAllowed: boolean,
  held: UserSubscriptionObject | undefined,
  isPayable = false,
): GateTexts {
  const way = isPurchaseAllowed ? 'purchaseAllowed' : 'purchaseNotAllowed';
  const waitsFor = held && getUserSubscriptionInternalStatus(held);
  if (held && waitsFor === UserSubscriptionInternalStatus.ToBePaid) return describeWayToPay(t, held);
  const isLeft = held?.isSuspended() && isLeftAtProvider(held);
  if (waitsFor === UserSubscriptionInternalStatus.Pending && !isLeft) {
    return textsOf('pendingTitle', t('subscription.checkSubscriptionScreen.message.pending'));
  }
  // No new plan is offered in place of one whose bills the viewer pays each time.
  const isBillDue = (isPurchaseAllowed || isPayable) && held?.isSuspended() && !held.isGivenUp() && isPaidByHand(held);
  if (isLeft || held?.isUnpaidOrder() || isBillDue) {
    return textsOf('unpaidTitle', t('subscription.checkSubscriptionScreen.message.unpaid'));
  }
  const remedy = isPayable && !isPurchaseAllowed ? 'payable' : way;
  // Whoever gave up the first order never had a subscription that could expire.
  switch (held?.isGivenUp() ? Cancelled : (held?.status ?? Cancelled)) {
    case Suspended:
      return textsOf('suspendedTitle', t(`subscription.checkSubscriptionScreen.message.suspended.${remedy}`));
    case Cancelled:
      return textsOf('cancelledTitle', t(`subscription.checkSubscriptionScreen.message.cancelled.${way}`));
    case Paused:
      return textsOf('pausedTitle', describePause());
    default:
      return { title: '', description: '' };
  }

  function textsOf(title: `${'unpaid' | 'pending' | 'suspended' | 'cancelled' | 'paused'}Title`, description: string) {
    return { title: t(`subscription.checkSubscriptionScreen.${title}`), description };
  }

  function describePause(): string {
    if (held?.order.paymentMethodId !== PaymentMethodId.GooglePlay) return '';
    const store = getPaymentMethodTypeDescriptionKey(PaymentMethodType.GoogleStore);
    return t('subscription.checkSubscriptionScreen.message.paused', { store: store && t(store) });
  }
}

/** Whoever has left the provider's page or form without paying waits for nothing. */
function isLeftAtProvider({ order, paymentInfo }: UserSubscriptionObject): boolean {
  if (paymentInfo?.status !== SubscriptionStatus.CreationIncomplete) return false;
  // An order may count as being paid from the moment that the form opens.
  const isInForm = paymentInfo.customerPaymentMethodType === PaymentMethodType.EmbeddedCheckout && order.isPending();
  return order.orderStatus === OrderStatus.Unpaid || isInForm;
}

function isPaidByHand({ paymentInfo }: UserSubscriptionObject): boolean {
  return paymentInfo !== undefined && getPaymentMethod(paymentInfo.paymentSystem).isPaidByHand(paymentInfo);
}

/** At the bank or at a till, as the purchase has said it. */
function describeWayToPay(t: Translate, { paymentInfo, subscription }: UserSubscriptionObject): GateTexts {
  const texts = 'registration.subscriptionSummary';
  return paymentInfo?.customerPaymentMethodType === PaymentMethodType.Oxxo
    ? { title: t(`${texts}.oxxo.title`), description: t('payments.oxxo.purchaseTerms') }
    : {
        title: t(`${texts}.bankSlipTitle`, { subscriptionName: subscription.name }),
        description: t(`${texts}.bankSlipAccessInfo`),
      };
}
