import { expect, it, onTestFinished, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { OrderObject } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import { getPaymentMethod } from '../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import { appConfig } from '../../platform/appConfig';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import * as platformFeatures from '../../platform/platformFeatures';
import { failure } from '../../testing/failure';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { outcomeOf } from '../../testing/outcomeOf';
import { DefaultPaymentModule } from './DefaultPaymentModule';

const idsOf = ({ paymentMethods }: DefaultPaymentModule) => paymentMethods.map(({ id }) => id).join(' ');

/** A build that pays in these ways, at a back office that offers those. */
function open(built: string, offered: string) {
  bindFakePlatform();
  vi.spyOn(platformFeatures, 'getPlatformFeatures').mockReturnValue({ PaymentMethods: built.split(' ') });
  const getPaymentMethods = vi.fn(async () => offered.split(' ').map(getPaymentMethod));
  const payment = new DefaultPaymentModule();
  bindFakeMiddleware({ payment });
  return { payment, getPaymentMethods, bo: { getPaymentMethods } };
}

it.each([
  ['billing stripe', 'stripe', 'stripe'],
  ['stripe adyen spinpro', 'spinpro adyen stripe', 'stripe spinpro'],
  ['adyen stripe spinpro', 'spinpro adyen stripe', 'adyen'],
  ['stripe', 'adyen', ''],
])('a build with %s, where %s is offered, uses "%s"', async (built, offered, used) => {
  const { payment, bo } = open(built, offered);
  bindFakeAdapters(bo);
  await payment.waitForMethods();
  expect(idsOf(payment)).toBe(used);
});

it('asks again after an outage, once for all who wait', async () => {
  const { payment, bo, getPaymentMethods } = open('stripe', 'stripe');
  bindFakeAdapters(bo);
  getPaymentMethods.mockRejectedValueOnce(new MWError(MWErrorType.NetworkNoConnection));
  await payment.waitForMethods();
  expect(payment.paymentsEnabled).toBe(false);
  await Promise.all([payment.waitForMethods(), payment.waitForMethods()]);
  expect([idsOf(payment), getPaymentMethods.mock.calls.length]).toEqual(['stripe', 2]);
});

it("keeps the viewer's choice for the next start, as long as it is offered", async () => {
  Object.assign(appConfig, { paymentMethodSelectionEnabled: true });
  onTestFinished(() => void Object.assign(appConfig, { paymentMethodSelectionEnabled: false }));
  const { payment, bo, getPaymentMethods } = open('stripe adyen spinpro', 'stripe adyen spinpro');
  bindFakeAdapters(bo);
  const nextStart = async () => {
    const next = new DefaultPaymentModule();
    await next.initialize();
    return idsOf(next);
  };
  await payment.initialize('adyen');
  expect([idsOf(payment), await nextStart()]).toEqual(['adyen', 'adyen']);
  expect(await payment.getCrossLoginData()).toEqual([{ key: 'Payment-paymentMethodId', value: 'adyen' }]);
  getPaymentMethods.mockResolvedValueOnce([getPaymentMethod('stripe')]);
  expect([await nextStart(), await nextStart()]).toEqual(['stripe', 'stripe spinpro']);
});

it('waits for an order that is under way, for minutes at most, and not for a viewer who has gone', async () => {
  vi.useFakeTimers();
  const { payment, bo } = open('stripe', 'stripe');
  const orderIn = (status: OrderStatus) =>
    new OrderObject('1', '2', PaymentMethodId.Stripe, 'EUR', 3, new Date(0), status);
  const getOrderById = vi.fn(async () => orderIn(OrderStatus.Pending));
  bindFakeAdapters({ ...bo, getOrderById });
  expect(await outcomeOf(payment.getFinalizedOrder('1'))).toMatchObject(failure('TransactionNotFinalized'));

  getOrderById.mockClear();
  getOrderById.mockResolvedValueOnce(orderIn(OrderStatus.Unpaid)).mockResolvedValueOnce(orderIn(OrderStatus.Pending));
  getOrderById.mockResolvedValueOnce(orderIn(OrderStatus.Success));
  expect(await outcomeOf(payment.getFinalizedOrder('1'))).toMatchObject({ orderStatus: OrderStatus.Success });
  expect(getOrderById).toHaveBeenCalledTimes(3);
});
