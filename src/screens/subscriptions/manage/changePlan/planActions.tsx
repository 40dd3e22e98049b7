import { mw } from '../../../../core/mw';
import type { ChosenPlan } from '../../../../model/commerce/planChoice';
import type { SubscriptionObject } from '../../../../model/commerce/SubscriptionObject';
import type { UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
import { PurchaseFlowType } from '../../../../platform/appConfig';
import { isChangePlanAllowed } from '../../../../services/subscriptions/permissions';
import { askInDialog } from '../../../../ui/kit/modal/askInDialog';
import { subscribe } from '../../purchase/subscribe';
import type { FindAction } from '../SubscriptionAction';
import { ChangePlanDialog } from './ChangePlanDialog';

export const findPlanChange: FindAction = (t, { subscription, held: { userSubscription } }) =>
  isChangePlanAllowed(userSubscription, subscription)
    ? {
        key: 'changePlan',
        text: t('subscription.tile.changePlan'),
        run: () => changePlanOf(userSubscription, subscription),
      }
    : undefined;

/** Where plans are changed elsewhere. */
export const findPlans: FindAction = (t, { subscription, held: { userSubscription } }) =>
  mw.configuration.purchaseFlowType === PurchaseFlowType.Full
    ? undefined
    : {
        key: 'viewPlans',
        text: t('subscription.tile.viewPlans'),
        run: () => changePlanOf(userSubscription, subscription),
      };

/** Whoever has paid nothing so far buys the plan like a new one. */
export async function changePlanOf({ id }: UserSubscriptionObject, subscription: SubscriptionObject): Promise<boolean> {
  const answer = await askInDialog<boolean | ChosenPlan>(
    (end) => <ChangePlanDialog userSubscriptionId={id} onEnd={end} />,
    { stays: true },
  );
  return typeof answer === 'boolean' ? answer : subscribe(subscription, undefined, answer);
}
