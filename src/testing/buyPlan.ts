import { mw } from '../core/mw';
import type { CustomerPaymentMethod } from '../model/commerce/CustomerPaymentMethod';
import type { SubscriptionStartPayment } from '../model/commerce/subscriptionPayments';
import { startSubscription } from '../services/subscriptions/purchases';

interface Plan {
  readonly productId: string;
  readonly price: number;
  readonly currency: string;
  readonly customerPaymentMethod: CustomerPaymentMethod;
}

/** Orders a plan and begins to pay for it, without a viewer who chooses. */
export async function buyPlan({
  price: offeredPrice,
  customerPaymentMethod,
  ...plan
}: Plan): Promise<SubscriptionStartPayment> {
  const order = await mw.payment.createOrder({ ...plan, offeredPrice });
  return startSubscription({ order, customerPaymentMethod });
}
