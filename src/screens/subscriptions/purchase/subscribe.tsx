import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { SubscriptionObject } from '../../../model/commerce/SubscriptionObject';
import { ReasonForCheckingSubscription } from '../../../services/subscriptions/subscriptionEvents';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { SubscriptionPurchaseDialog } from './SubscriptionPurchaseDialog';

/** Has the viewer choose a plan and pay for it. An account that may watch by that goes on to the home screen. */
export async function subscribe({ id, mainSubscription }: SubscriptionObject): Promise<boolean> {
  const isBought = await askInDialog<boolean>(
    (answer) => <SubscriptionPurchaseDialog subscriptionId={id} onEnd={answer} />,
    { stays: true },
  );
  if (isBought && mainSubscription) {
    await mw.subscriptions
      .checkSubscriptionStatus(ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired)
      .catch((error: unknown) => Log.error('Subscribe', 'The new subscription could not be checked', error));
  }
  // An attempt that has failed may have left something, too.
  return true;
}
