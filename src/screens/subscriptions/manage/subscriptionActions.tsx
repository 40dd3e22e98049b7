import { boProxy } from '../../../backoffice/core/boProxy';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { formatDate } from '../../../i18n/formatDate';
import type { Translate } from '../../../i18n/i18n';
import { isCheckoutLeftUnpaid, UserSubscriptionInternalStatus } from '../../../model/commerce/userSubscriptionState';
import { PurchaseFlowType } from '../../../platform/appConfig';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import {
  isRestoreAllowed,
  isRevokeAllowed,
  isSubscriptionPurchaseAllowed,
} from '../../../services/subscriptions/permissions';
import { cancelUnpaidSubscription } from '../../../services/subscriptions/purchases';
import type { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { subscribe } from '../purchase/subscribe';
import { redeemGift } from '../vouchers/redeemGift';
import { ActionDialog } from './ActionDialog';

export interface SubscriptionAction {
  readonly key: string;
  readonly text: string;
  /** What most viewers come for. */
  readonly isMain?: boolean;
  readonly theme?: ZorvanButtonTheme;
  /** True: something may have changed. */
  run(): Promise<boolean>;
}

/** What the viewer can do now, in the order of the buttons. */
export function getSubscriptionActions(
  t: Translate,
  { subscription, held }: SubscriptionOverview,
): SubscriptionAction[] {
  const actions: SubscriptionAction[] = [];
  const { userSubscription, status } = held ?? {};
  const isRunning = userSubscription?.isActive() || userSubscription?.isPaused();
  // Whoever has paid must not be asked to pay again. A provider's page that was left unpaid keeps nobody waiting.
  const isLeftUnpaid = userSubscription !== undefined && isCheckoutLeftUnpaid(userSubscription, held?.pendingPayments);
  const isPaying = status === UserSubscriptionInternalStatus.Pending && !isLeftUnpaid;
  if (isSubscriptionPurchaseAllowed() && !isRunning && !isPaying) {
    const run = async () => {
      // Before anything new is ordered: that page may still be open somewhere.
      try {
        if (isLeftUnpaid) await cancelUnpaidSubscription(userSubscription);
      } catch (error) {
        Log.warn('SubscriptionActions', 'It may have been paid meanwhile', error);
        return true;
      }
      return subscribe(subscription);
    };
    actions.push({ key: 'purchase', text: t('subscription.tile.purchase'), isMain: true, run });
  }
  if (mw.configuration.subscriptionRedeemCodeEnabled) {
    actions.push({ key: 'redeem', text: t('subscription.redeemCode'), run: redeemGift });
  }
  if (!userSubscription) return actions;
  const { product, statusEndTime } = userSubscription;
  const ask = (dialog: Omit<Parameters<typeof ActionDialog>[0], 'onEnd'>) =>
    askInDialog<boolean>((answer) => <ActionDialog {...dialog} onEnd={answer} />, { stays: true });

  if (mw.configuration.purchaseFlowType === PurchaseFlowType.Full && isRestoreAllowed(userSubscription)) {
    const run = () =>
      ask({
        message: t('subscription.restore.pinPopupMessageWithoutChangePlan', { current: product.name }),
        positiveLabel: t('subscription.tile.restore'),
        run: () => boProxy.bo.unrevokeSubscription(userSubscription),
        success: t('subscription.restore.restoreSuccessfulPopupTitle'),
        failure: t('subscription.restore.restoreFailsPopupMessage'),
      });
    actions.push({ key: 'restore', text: t('subscription.tile.restore'), isMain: true, run });
  }
  if (isRevokeAllowed(userSubscription)) {
    const endTime = statusEndTime ? formatDate(new Date(statusEndTime), mw.configuration.dateFormat) : '';
    const run = () =>
      ask({
        title: t('subscription.cancelSubscription.title'),
        message: t('subscription.cancelSubscription.atEnd', { endTime }),
        positiveLabel: t('subscription.cancelSubscription.cancelSubscription'),
        run: () => boProxy.bo.revokeSubscription({ userSubscription }),
        success: t('subscription.cancelSubscription.cancelSubscriptionSuccess', { endTime }),
        failure: t('subscription.cancelSubscription.cancelSubscriptionNotPossible'),
      });
    actions.push({ key: 'cancel', text: t('subscription.tile.cancelSubscription'), run });
  }
  return actions;
}
