import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { doNothing } from '../../core/stableDefaults';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { mapPaymentMethodIdToPaymentMethodType } from '../../model/commerce/paymentMappings';
import { PaymentMethodType } from '../../model/commerce/paymentTypes';
import type { ChosenPlan, PlanPayment } from '../../model/commerce/planChoice';
import type { SubscriptionStartPayment } from '../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import { cancelUnpaidSubscription } from './purchases';
import { getUserSubscriptionById } from './userSubscriptions';

/** The order of one purchase. Each new try takes the last one back: two orders would be two subscriptions. */
export class PlanOrder {
  /** What there is to say of it before the back office has answered. */
  outcome?: SubscriptionStartPayment;
  private order?: OrderObject;
  private lastTurn: Promise<unknown> = Promise.resolve();

  place({ product, currency }: ChosenPlan, { method, offer }: PlanPayment): Promise<OrderObject> {
    return this.takeTurn(async () => {
      await this.cancel();
      const order = await mw.payment.createOrder({
        productId: product.id,
        offeredPrice: offer.price,
        currency: offer.currency ?? currency,
        paymentMethodId: method.id,
      });
      this.order = order;
      this.outcome = {
        userSubscriptionId: order.userSubscriptionId ?? '',
        subscriptionStatus: SubscriptionStatus.CreationInProgress,
        customerPaymentMethodType: mapPaymentMethodIdToPaymentMethodType(method.id) ?? PaymentMethodType.Card,
      };
      return order;
    });
  }

  /** Rejects with `TransactionNotFinalized` where it may have been paid. */
  takeBack(): Promise<void> {
    return this.takeTurn(() => this.cancel());
  }

  /** The viewer may turn back while an order is being made. */
  private takeTurn<Result>(act: () => Promise<Result>): Promise<Result> {
    const turn = this.lastTurn.then(act);
    this.lastTurn = turn.catch(doNothing);
    return turn;
  }

  private async cancel(): Promise<void> {
    if (!this.order) return;
    try {
      const held = await getUserSubscriptionById(this.order.userSubscriptionId ?? '');
      if (!held.isCancelled()) await cancelUnpaidSubscription(held);
    } catch (error) {
      const message = `Order ${this.order.id} can't be taken back`;
      throw new MWError(MWErrorType.TransactionNotFinalized, message).setUnderlyingError(error);
    }
    this.order = undefined;
    this.outcome = undefined;
  }
}
