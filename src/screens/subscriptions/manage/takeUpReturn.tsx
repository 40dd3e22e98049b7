import { isServiceAway } from '../../../backoffice/core/errorKinds';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import { getResumedChangePaymentMethodErrorMessage } from '../../../i18n/wording/paymentErrors';
import { CheckoutPaymentStatus } from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { cancelUnpaidSubscription } from '../../../services/subscriptions/purchases';
import { getUserSubscriptionById } from '../../../services/subscriptions/userSubscriptions';
import type { CheckoutReturnParams } from '../../../ui/frame/navigation/AppRouteParams';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { subscribe } from '../purchase/subscribe';

/**
 * After the return from a provider's page: tells what has come of the payment there, or leads back to the plans. Never
 * rejects. Answers whether the account has subscribed.
 */
export async function takeUpReturn(params: CheckoutReturnParams): Promise<boolean> {
  const { checkoutSessionId, checkoutStatus, checkoutOrderId, orderId, redirectResult } = params;
  try {
    if (checkoutSessionId && checkoutStatus) {
      const { id } = await mw.payment.completeCheckoutSession({ checkoutSessionId, checkoutStatus });
      const held = await getUserSubscriptionById(id);
      if (checkoutStatus === CheckoutPaymentStatus.Cancel) return await chooseAgain(held);
      return await subscribe(held.subscription, { userSubscriptionId: id, isPaidElsewhere: true });
    }
    if (checkoutOrderId) return await showResult(await findOrdered(checkoutOrderId));
    if (orderId && redirectResult) return await takeUpBankAnswer(orderId, redirectResult);
  } catch (error) {
    // The facts of the subscription tell the rest.
    Log.error('CheckoutReturn', 'What has come of the payment is not known', error);
  }
  return false;
}

async function takeUpBankAnswer(orderId: string, redirectResult: string): Promise<boolean> {
  const held = await findOrdered(orderId);
  let refusal: unknown;
  try {
    await mw.payment.confirmAdyenPayment({ orderId, details: { redirectResult } });
  } catch (error) {
    // Otherwise the money may have been taken.
    if (!isServiceAway(error)) refusal = error;
  }
  const isChangeOfMeans = held.isActive();
  if (refusal) await tell(getResumedChangePaymentMethodErrorMessage(refusal, t));
  else if (isChangeOfMeans) await tell(t('payments.method.changedSuccessfully'));
  if (isChangeOfMeans) return false;
  return refusal ? chooseAgain(held) : showResult(held);
}

async function findOrdered(orderId: string): Promise<UserSubscriptionObject> {
  const { userSubscriptionId = '' } = await mw.payment.getOrder(orderId);
  return getUserSubscriptionById(userSubscriptionId);
}

function showResult({ id, subscription }: UserSubscriptionObject): Promise<boolean> {
  return subscribe(subscription, { userSubscriptionId: id });
}

async function chooseAgain(held: UserSubscriptionObject): Promise<boolean> {
  await cancelUnpaidSubscription(held);
  return subscribe(held.subscription);
}

function tell(message: string): Promise<void> {
  return askInDialog<void>((close) => <InfoPopup visible message={message} onClose={() => close()} />);
}
