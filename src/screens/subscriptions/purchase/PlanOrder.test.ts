import { expect, it, vi } from 'vitest';
import { middlewareAtOperator } from '../../../../operator/testing/middlewareAtOperator';
import { boProxy } from '../../../backoffice/core/boProxy';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { findWayToStart, getPlansOnOffer } from '../../../model/commerce/planChoice';
import { getMainSubscription } from '../../../services/subscriptions/plans';
import { cancelSubscriptionByOrderId } from '../../../services/subscriptions/purchases';
import { PlanOrder } from './PlanOrder';

it('makes way for the next one at once after a refusal, also where what was cancelled isn’t listed any more', async () => {
  const { control } = await middlewareAtOperator({ paymentMethods: ['stripe'] }, 'lapsed');
  await control.putInSituation('lapsed', 'none');
  const { products } = await getMainSubscription();
  const { selected: product = expect.unreachable(), currency } = getPlansOnOffer(products, { productId: '201' });
  const way = findWayToStart({ product, currency }, mw.payment.paymentMethods);
  const payment = way?.kind === 'paid' ? way.payments[0] : expect.unreachable();
  const order = new PlanOrder();
  await cancelSubscriptionByOrderId((await order.place({ product, currency }, payment)).id);

  const list = boProxy.bo.getUserSubscriptions.bind(boProxy.bo);
  vi.spyOn(boProxy.bo, 'getUserSubscriptions').mockImplementation(async () =>
    (await list()).filter((held) => !held.isCancelled()),
  );
  const startMs = Date.now();
  await order.place({ product, currency }, payment);
  expect(Date.now() - startMs).toBeLessThan(5 * SECOND_MS);
  expect((await control.fetchOrders()).slice(-2).map(({ state }) => state)).toEqual(['CANCELED', 'PENDING_PAYMENT']);
});
