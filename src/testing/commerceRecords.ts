import { OfferObject } from '../model/commerce/OfferObject';
import { OrderObject } from '../model/commerce/OrderObject';
import { getPaymentMethod } from '../model/commerce/PaymentMethod';
import { ProductObject } from '../model/commerce/ProductObject';
import { PaymentMethodId } from '../model/commerce/paymentTypes';
import { SubscriptionObject } from '../model/commerce/SubscriptionObject';
import { UserSubscriptionStatus } from '../model/commerce/subscriptionTypes';
import type { UserSubscriptionFields } from '../model/commerce/UserSubscriptionObject';
import { UserSubscriptionObject } from '../model/commerce/UserSubscriptionObject';
import type { ModelPayment } from '../model/ModelContext';
import { ProductType } from '../model/media/mediaTypes';

export function payingWith(...ids: PaymentMethodId[]): ModelPayment {
  return { paymentsEnabled: ids.length > 0, paymentMethods: ids.map(getPaymentMethod) };
}

export function offerOf(price: number, currency = 'EUR', paymentMethodId?: PaymentMethodId): OfferObject {
  return new OfferObject({ price, currency, paymentMethodId });
}

/** By default a monthly plan of the subscription "main". */
export function planOf(id: string, offers: OfferObject[], fields: Partial<ProductObject> = {}): ProductObject {
  const parent = { id: 'main', relation: { level: 1 } };
  return Object.assign(
    new ProductObject(id),
    { type: ProductType.Subscription, billingPeriod: 'P1M', parent, offers },
    fields,
  );
}

export function subscriptionOf(products: ProductObject[] = [], id = 'main'): SubscriptionObject {
  return new SubscriptionObject({
    id,
    name: 'Main',
    description: '',
    trialPeriod: 0,
    mainSubscription: true,
    products,
  });
}

export function orderOf(paymentMethodId = PaymentMethodId.Stripe, price = 9.99, currency = 'EUR'): OrderObject {
  return new OrderObject('order', 'basic', paymentMethodId, currency, price, new Date(0));
}

/** By default active, recurring and paid by card, to the plan "basic". */
export function userSubscriptionOf(fields: Partial<UserSubscriptionFields> = {}): UserSubscriptionObject {
  return new UserSubscriptionObject({
    id: 'held',
    status: UserSubscriptionStatus.Active,
    startTime: '2030-01-01T00:00:00Z',
    orderId: 'order',
    order: orderOf(),
    product: planOf('basic', []),
    subscription: subscriptionOf(),
    revoked: false,
    trial: false,
    trialNow: false,
    nonRecurring: false,
    ...fields,
  });
}
