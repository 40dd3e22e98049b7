import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import type { OrderObject } from '../../../model/commerce/OrderObject';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { mapPaymentMethodIdToPaymentMethodType } from '../../../model/commerce/paymentMappings';
import { PaymentMethodType } from '../../../model/commerce/paymentTypes';
import type { ChosenPlan, PlanPayment } from '../../../model/commerce/planChoice';
import type { SubscriptionStartPayment } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { refuseIfTaken, takeBackEarlier } from '../../../services/subscriptions/otherPurchases';
import { cancelSubscriptionByOrderId } from '../../../services/subscriptions/purchases';

/** The order of one purchase. Each new try takes the last one back: two orders would be two subscriptions. */
export class PlanOrder {
  /** What there is to say of it once money may be under way, and before the back office has answered. */
  outcome?: SubscriptionStartPayment;
  private placed?: { readonly order: OrderObject; readonly plan: ProductObject };
  private lastTurn: Promise<unknown> = Promise.resolve();

  place({ product, currency }: ChosenPlan, { method, offer }: PlanPayment): Promise<OrderObject> {
    return this.takeTurn(async () => {
      await this.cancel();
      await refuseIfTaken(product);
      const order = await mw.payment.createOrder({
        productId: product.id,
        offeredPrice: offer.price,
        currency: offer.currency || currency,
        paymentMethodId: method.id,
      });
      this.placed = { order, plan: product };
      return order;
    });
  }

  /** Right before it is paid. Where another purchase has come first, this one is taken back. */
  claim(): Promise<void> {
    return this.takeTurn(async () => {
      if (!this.placed) return;
      const { order, plan } = this.placed;
      try {
        await takeBackEarlier(plan, order);
      } catch (error) {
        await this.cancel().catch((cause: unknown) => Log.warn('PlanOrder', 'It stays until the next try', cause));
        throw error;
      }
      this.outcome = {
        userSubscriptionId: order.userSubscriptionId ?? '',
        subscriptionStatus: SubscriptionStatus.CreationInProgress,
        customerPaymentMethodType:
          mapPaymentMethodIdToPaymentMethodType(order.paymentMethodId) ?? PaymentMethodType.Card,
        isUnanswered: true,
      };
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
    if (!this.placed) return;
    const { order } = this.placed;
    try {
      await cancelSubscriptionByOrderId(order.id);
    } catch (error) {
      const message = `Order ${order.id} can't be taken back`;
      throw new MWError(MWErrorType.TransactionNotFinalized, message).setUnderlyingError(error);
    }
    this.placed = undefined;
    this.outcome = undefined;
  }
}
