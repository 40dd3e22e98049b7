import { boProxy } from '../../../backoffice/core/boProxy';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import { getResumedChangePaymentMethodErrorMessage } from '../../../i18n/wording/paymentErrors';
import { CheckoutPaymentStatus } from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { judgeFailure } from '../../../services/payment/judgeFailure';
import { finalizeSubscriptionPaymentMethodChange } from '../../../services/subscriptions/assignPaymentMethod';
import { findTaken } from '../../../services/subscriptions/otherPurchases';
import { cancelUnpaidSubscription } from '../../../services/subscriptions/purchases';
import {
  getUserSubscriptionById,
  getUserSubscriptionsWithPaymentInfoById,
} from '../../../services/subscriptions/userSubscriptions';
import type { SettingsSubscriptionsParams } from '../../../ui/frame/navigation/AppRouteParams';
import { isCheckoutProven } from '../../../ui/frame/settings/SettingsPinProtection';
import { tellInDialog } from '../../../ui/kit/modal/tellInDialog';
import { CHANGE_OUTCOMES } from '../payment/changeOutcomes';
import { payBill } from '../payment/payBill';
import { subscribe } from '../purchase/subscribe';

/**
 * After the return from a provider's page to the device that had left for it, tells what has come of the payment there,
 * or leads back to the plans. A link may also ask to pay a bill. Never rejects. Answers whether the account has
 * subscribed.
 */
export async function takeUpLink(params: SettingsSubscriptionsParams): Promise<boolean> {
  try {
    if (params.checkoutDeviceToken) return isCheckoutProven() && (await takeUpReturn(params));
    const isSold = mw.configuration.purchaseFlowType === PurchaseFlowType.Full;
    if (params.paymentId && isSold) await openBill(params.paymentId);
  } catch (error) {
    // The facts of the subscription tell the rest.
    Log.error('SubscriptionLink', 'What has come of a payment is not known', error);
  }
  return false;
}

async function takeUpReturn({ isWayHome, ...params }: SettingsSubscriptionsParams): Promise<boolean> {
  const { checkoutSessionId, checkoutStatus, checkoutOrderId, checkoutPaymentId, orderId, redirectResult } = params;
  if (checkoutSessionId && checkoutStatus) {
    const { id } = await mw.payment.completeCheckoutSession({ checkoutSessionId, checkoutStatus });
    const held = await getUserSubscriptionById(id);
    if (checkoutStatus === CheckoutPaymentStatus.Cancel) return chooseAgain(held);
    return subscribe(held.subscription, { userSubscriptionId: id, isPaidElsewhere: true, isWayHome });
  }
  const refusal = orderId && redirectResult ? await confirmAtBank(orderId, redirectResult) : undefined;
  if (refusal) {
    const taken = checkoutOrderId && (await findPaidElsewhere(checkoutOrderId));
    if (taken) return subscribe(taken.subscription, { userSubscriptionId: taken.id, isWayHome });
    await tellInDialog(getResumedChangePaymentMethodErrorMessage(refusal, t));
  }
  if (checkoutOrderId) {
    const held = await findOrdered(checkoutOrderId);
    return refusal ? chooseAgain(held) : subscribe(held.subscription, { userSubscriptionId: held.id, isWayHome });
  }
  if (refusal) return false;
  if (checkoutPaymentId) await openBill(checkoutPaymentId);
  else if (orderId && redirectResult) {
    const status = await finalizeSubscriptionPaymentMethodChange(await mw.payment.getOrder(orderId));
    await tellInDialog(t(CHANGE_OUTCOMES[status]));
  }
  return false;
}

async function openBill(id: string): Promise<void> {
  const payment = await boProxy.bo.getSubscriptionPayment(id);
  await payBill(payment, await getUserSubscriptionsWithPaymentInfoById(payment.userSubscription.id));
}

/** Answers why the payment was refused. Otherwise the money may have been taken. */
async function confirmAtBank(orderId: string, redirectResult: string): Promise<unknown> {
  try {
    await mw.payment.confirmAdyenPayment({ orderId, details: { redirectResult } });
    return undefined;
  } catch (error) {
    return judgeFailure(error) === 'refused' ? error : undefined;
  }
}

async function findOrdered(orderId: string): Promise<UserSubscriptionObject> {
  const { userSubscriptionId = '' } = await mw.payment.getOrder(orderId);
  return getUserSubscriptionById(userSubscriptionId);
}

/** The bank refuses the second of two devices that pay for the same subscription. Never rejects. */
async function findPaidElsewhere(orderId: string): Promise<UserSubscriptionObject | undefined> {
  try {
    return await findTaken((await findOrdered(orderId)).product);
  } catch (error) {
    Log.warn('SubscriptionLink', 'Whether another device has paid is not known', error);
    return undefined;
  }
}

async function chooseAgain(held: UserSubscriptionObject): Promise<boolean> {
  await cancelUnpaidSubscription(held);
  return subscribe(held.subscription, undefined, { productId: held.productId, currency: held.order.currency });
}
