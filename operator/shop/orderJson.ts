import type { Call } from '../backOffice/call';
import type { Language } from '../language';
import type { Order, OrderState } from './Order';
import type { Product } from './products';

export function productJson(product: Product, { shop, view: { language } }: Pick<Call, 'shop' | 'view'>): object {
  const externalId = shop.findStoreId(product);
  const { id, title, description, prices, plan } = product;
  return {
    id,
    title: title[language],
    description: description[language],
    prices: prices.map(({ amount, currency, paymentMethodId }) => ({
      amount,
      currency,
      paymentMethod: paymentMethodId,
    })),
    ...(plan && {
      billingPeriod: plan.billingPeriod,
      nonRecurring: plan.isNonRecurring ?? false,
      subscription: { subscriptionId: plan.subscriptionId, level: plan.level },
    }),
    ...(externalId && { productExternalIds: [{ salesChannel: 'googlePlay', externalId }] }),
    vodDeliverable: plan ? undefined : deliverableJson(product),
  };
}

export function orderJson(order: Order, language: Language, nowMs: number): object {
  const { product, paymentMethodId, amount, currency, createdMs, userSubscriptionId } = order.fields;
  return {
    id: order.id,
    productId: product.id,
    productName: product.title[language],
    paymentMethodId,
    amount: String(amount),
    currency,
    creationDate: new Date(createdMs).toISOString(),
    orderStatus: getShownState(order, nowMs),
    userSubscriptionId,
    assetUid: product.assetIds.length === 1 ? product.assetIds[0] : undefined,
  };
}

/** Yuno's form pays a bill, and to the shop the order is in its hands as soon as the form is open. */
function getShownState(order: Order, nowMs: number): OrderState {
  const state = order.getState(nowMs);
  const isInForm = order.fields.paymentMethodId === 'yuno' && order.payments.length > 0;
  return isInForm && state === 'PENDING_PAYMENT' ? 'PROCESSING_PAYMENT' : state;
}

function deliverableJson({ assetIds, filterId, rentalMs, isPeriodUntold }: Product): object {
  return {
    singleAsset: assetIds.length === 1,
    est: rentalMs === undefined,
    duration: rentalMs && !isPeriodUntold ? `PT${rentalMs / 3_600_000}H` : undefined,
    filterId,
  };
}
