import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { delay } from '../../../core/timers';
import { CheckoutPaymentStatus } from '../../../model/commerce/paymentTypes';
import { CHARGED_MS, waitForActivation } from '../../../services/subscriptions/activationWait';
import { cancelUnpaidSubscription } from '../../../services/subscriptions/purchases';
import { ReasonForCheckingSubscription } from '../../../services/subscriptions/subscriptionEvents';
import { getUserSubscriptionById } from '../../../services/subscriptions/userSubscriptions';
import type { CheckoutReturnParams } from '../../../ui/frame/navigation/AppRouteParams';
import { isCheckoutProven } from '../../../ui/frame/settings/SettingsPinProtection';

const TAG = 'CheckoutReturn';

/** After the return from a provider's page, if this device has left for it. Never rejects: the facts tell the rest. */
export async function takeUpCheckout({ checkoutSessionId, checkoutStatus }: CheckoutReturnParams = {}): Promise<void> {
  if (!checkoutSessionId || !checkoutStatus || !isCheckoutProven()) return;
  try {
    const { id } = await mw.payment.completeCheckoutSession({ checkoutSessionId, checkoutStatus });
    if (checkoutStatus !== CheckoutPaymentStatus.Success) {
      await cancelUnpaidSubscription(await getUserSubscriptionById(id));
      return;
    }
    await delay(CHARGED_MS);
    // An account that could not watch goes on to the home screen by itself.
    waitForActivation(id)
      .then(() =>
        mw.subscriptions.checkSubscriptionStatus(
          ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired,
        ),
      )
      .catch((error: unknown) => Log.warn(TAG, 'The subscription is not active yet', error));
  } catch (error) {
    Log.error(TAG, 'The checkout could not be completed', error);
  }
}
