import { Log } from '../../../core/log';
import type { Translate } from '../../../i18n/i18n';
import { isPurchaseLeftUnpaid, UserSubscriptionInternalStatus } from '../../../model/commerce/userSubscriptionState';
import { cancelWaitingSubscription } from '../../../services/subscriptions/cancellation';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import { isSubscriptionPurchaseAllowed } from '../../../services/subscriptions/permissions';
import { subscribe } from '../purchase/subscribe';
import type { SubscriptionAction } from './SubscriptionAction';

/** Whoever has paid must not be asked to pay again. A provider's page that was left unpaid keeps nobody waiting. */
export function findPurchase(
  t: Translate,
  { subscription, held }: SubscriptionOverview,
): SubscriptionAction | undefined {
  const { userSubscription, status } = held ?? {};
  const isRunning = userSubscription?.isActive() || userSubscription?.isPaused();
  const isLeftUnpaid = userSubscription !== undefined && isPurchaseLeftUnpaid(userSubscription, held?.pendingPayments);
  const isPaying = status === UserSubscriptionInternalStatus.Pending && !isLeftUnpaid;
  if (!isSubscriptionPurchaseAllowed() || isRunning || isPaying) return undefined;
  const run = async () => {
    // Before anything new is ordered: that page may still be open somewhere.
    try {
      if (isLeftUnpaid && (await cancelWaitingSubscription(userSubscription)) === 'activated') return true;
    } catch (error) {
      Log.warn('SubscriptionActions', 'What was ordered before may still be paid', error);
      return true;
    }
    await subscribe(subscription);
    // An attempt that has failed may have left something, too.
    return true;
  };
  return { key: 'purchase', text: t('subscription.tile.purchase'), isMain: true, run };
}
