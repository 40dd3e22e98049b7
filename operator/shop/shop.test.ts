/*
 * Drives the shop and its payment provider over HTTP as a signed-in customer would, from single
 * orders to subscriptions. Each test sets up its own visitor, mostly through `goShopping`, whose
 * clock stands still until the test moves it. Orders and subscriptions change state as that clock
 * advances, so the order of reads and clock steps within a test matters. Two helpers build on
 * this: `orderAndPay` takes one rental through a card payment, and `subscribe` switches to an
 * account whose subscription is in a known situation.
 */
import { describe, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../accounts';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import { Visitor } from '../testing/Visitor';
import { ORDER_STATES } from './Order';

interface OrderJson {
  id: number;
  orderStatus: string;
  creationDate: string;
}

async function goShopping(method: 'stripe' | 'adyen' = 'stripe') {
  // The time sits in an object because the clock reads `now.ms` afresh at each call. A test that
  // adds to it moves the operator's time too; a plain number handed over here would stay as it
  // was.
  const now = { ms: Date.parse('2026-03-10T20:07:00Z') };
  const visitor = await Visitor.signedIn({ paymentMethods: [method], clock: { nowMs: () => now.ms } });
  const fetchAccess = async (assetId: string) =>
    (await visitor.read<{ status: string }>('shop', `order/public/access/${assetId}`)).status;
  const fetchOrders = (query = '') =>
    visitor.read<{ content: OrderJson[]; totalElements: number }>('shop', `order/public/for-account?${query}`);
  return { visitor, now, fetchAccess, fetchOrders };
}

it('sells nothing unless it is asked to', async () => {
  // No payment methods are passed here, and that alone empties the shop: no ways to pay, no
  // orders, and the title for rent can't even be found.
  const visitor = await Visitor.signedIn();
  expect(await visitor.read('payments', 'payments/public')).toEqual([]);
  expect(await visitor.read('shop', 'order/public/for-account')).toEqual({ totalElements: 0 });
  expect((await visitor.send('catalogue-search', 'search/public/asset/film-to-rent')).status).toBe(404);
});

it('has old orders in every state, by pages and by state', async () => {
  const { fetchOrders } = await goShopping();
  // Pages count from one: page 1 with room for 100 holds all 40 orders, and below, page 2 of size
  // 2 is compared with items 2 and 3 of the filtered list.
  const { content, totalElements } = await fetchOrders('page=1&size=100&sort=creationDate,desc');
  expect([content.length, totalElements]).toEqual([40, 40]);
  expect(new Set(content.map(({ orderStatus }) => orderStatus))).toEqual(new Set(ORDER_STATES));
  // Sorting the dates as text gives their order in time as long as they share one ISO format, so
  // reversing that gives the newest first.
  expect(content.map(({ creationDate }) => creationDate)).toEqual(
    content
      .map(({ creationDate }) => creationDate)
      .sort()
      .reverse(),
  );
  const failed = await fetchOrders('orderStatus=PAYMENT_FAILED&size=2&page=2&sort=creationDate,desc');
  expect(failed.content).toEqual(content.filter(({ orderStatus }) => orderStatus === 'PAYMENT_FAILED').slice(2, 4));
});

it('lets a customer watch what was bought for good, and what was rented until the rental ends', async () => {
  const { visitor, now, fetchAccess } = await goShopping();
  // The four titles stand for the four cases: bought, rented, for sale but not paid for, and open
  // without any purchase. The last stays available throughout but never shows up in the library.
  const statuses = () => Promise.all(['film-bought', 'film-rented', 'film-to-rent', 'film-1'].map(fetchAccess));
  const play = async () => (await visitor.send('playback', 'ticket', 'POST', { assetId: 'film-rented' })).status;
  expect(await statuses()).toEqual(['available', 'available', 'unavailable', 'available']);
  expect(await play()).toBe(200);
  // Two days less five hours are 43 hours, which takes the clock from 20:07 on 10 March to 15:07
  // on 12 March. The rental is over by then, for the access check and the playback ticket alike.
  now.ms += 2 * DAY_MS - 5 * HOUR_MS;
  expect(await statuses()).toEqual(['available', 'unavailable', 'unavailable', 'available']);
  expect(await play()).toBe(403);
  const { content } = await visitor.read<{ content: { assetUid: string }[] }>('shop', 'order/public/my-library');
  expect(content.map(({ assetUid }) => assetUid)).toEqual(['film-bought']);
});

describe('an order', () => {
  // Goes the whole way of a client: order, open a payment, confirm the card at the provider, then
  // tell the shop with a PUT. With `isTold` false the last step is left out, and `told` is false
  // instead of an answer.
  async function orderAndPay(cardNumber: string, { isTold = true } = {}) {
    const stage = await goShopping();
    const { visitor, now } = stage;
    const send = async (service: string, path: string, method: string, json?: object) => {
      const response = await visitor.send(service, path, method, json);
      // Gives the parsed body where there is one and the bare status otherwise, since parsing an
      // empty 204 would throw. That is why a refused PUT can be compared with 400 further down.
      return response.ok && response.status !== 204 ? response.json() : response.status;
    };
    const price = { currency: 'EUR', paymentMethodId: 'stripe' };
    const order = await send('shop', 'order/public', 'POST', { ...price, productId: '101', offeredPrice: 3.99 });
    const payment = await send('payments', 'payments/public', 'POST', {
      ...price,
      amount: 3.99,
      referenceId: order.id,
    });
    const body = JSON.stringify({ clientSecret: payment.stripePaymentClientSecret, card: { number: cardNumber } });
    const answer = await (await fetch(`${visitor.operator.url}/pay/stripe/confirm`, { method: 'POST', body })).json();
    const path = `order/public/${order.id}`;
    const told = isTold && (await send('shop', path, 'PUT'));
    // The steps add up, as the clock is shared: calls with 0, 500 and 500 read the order at 0, 500
    // and 1000 ms after the payment.
    const stateAfter = async (ms: number) => {
      now.ms += ms;
      return (await send('shop', path, 'GET')).orderStatus;
    };
    return { ...stage, answer, told, order, stateAfter };
  }

  it('is delivered once the provider has the money, also if the client tells nobody', async () => {
    const told = await orderAndPay('4242424242424242');
    // The awaits run from left to right, so the three reads see three successive moments. Running
    // them through `Promise.all` would mix up the clock steps.
    expect([await told.stateAfter(0), await told.stateAfter(500), await told.stateAfter(500)]).toEqual([
      'PENDING_PAYMENT',
      'PROCESSING_PAYMENT',
      'DELIVERED',
    ]);
    expect(await told.fetchAccess('film-to-rent')).toBe('available');

    const forgotten = await orderAndPay('4242424242424242', { isTold: false });
    // The payment is known at once as a purchase under way, though no PUT was sent. Ten seconds
    // later the order is delivered just by being read.
    expect(await forgotten.fetchAccess('film-to-rent')).toBe('purchasing');
    expect(await forgotten.stateAfter(10_000)).toBe('DELIVERED');
  });

  it('stays unpaid after a refused card, and can be cancelled only then', async () => {
    const refused = await orderAndPay('4000000000000002');
    expect(refused.answer.error).toMatchObject({ type: 'card_error', decline_code: 'generic_decline' });
    // The refused card leaves no settled charge, so the PUT gets 400, and waiting 20 seconds
    // doesn't change the state.
    expect([refused.told, await refused.stateAfter(20_000)]).toEqual([400, 'PENDING_PAYMENT']);
    const cancel = ({ visitor, order }: typeof refused) =>
      visitor.send('shop', `order/public/cancel/${order.id}`, 'PUT').then(({ status }) => status);
    expect([await cancel(refused), await refused.stateAfter(0)]).toEqual([204, 'CANCELED']);
    // With this card the money is already on its way, and the order can't be cancelled even though
    // the clock hasn't moved since the payment.
    expect(await cancel(await orderAndPay('4000000000000101'))).toBe(400);
  });

  it('waits for the operator where the card says so', async () => {
    const waiting = await orderAndPay('4000000000000200');
    // A whole day changes nothing here, while the ordinary card needs one second. Only
    // `moveOrders` ends the wait.
    expect(await waiting.stateAfter(DAY_MS)).toBe('PROCESSING_PAYMENT');
    await waiting.visitor.operator.control.moveOrders('DELIVERED');
    expect([await waiting.stateAfter(0), await waiting.fetchAccess('film-to-rent')]).toEqual([
      'DELIVERED',
      'available',
    ]);
  });
});

it.each([
  ['4242424242424242', { resultCode: 'Authorised' }],
  ['4000000000009995', { resultCode: 'Refused', refusalReasonCode: '12' }],
  ['4000002500003155', { resultCode: 'RedirectShopper', action: { type: 'redirect' } }],
])('answers the card %s as the provider of the other form does', async (number, adyenResponse) => {
  const { visitor } = await goShopping('adyen');
  const price = { currency: 'EUR', paymentMethodId: 'adyen' };
  // The product id is a number here and text in `orderAndPay`; the shop accepts both, as it
  // converts the id before looking it up.
  const newOrder = { ...price, productId: 101, offeredPrice: 3.99 };
  const { id } = await (await visitor.send('shop', 'order/public', 'POST', newOrder)).json();
  // What goes in as the encrypted number is plain base64 of the card number.
  const extraParameters = { paymentMethod: { type: 'scheme', encryptedCardNumber: btoa(number) } };
  const payment = { ...price, amount: 3.99, referenceId: id, extraParameters };
  const answer = await visitor.send('payments', 'payments/public', 'POST', payment);
  expect(await answer.json()).toMatchObject({ adyenResponse });
});

describe('a subscription', () => {
  interface HeldJson {
    id: string;
    status: string;
    statusEndTime: string;
    product: { id: number };
  }

  async function subscribe(username: 'demo' | 'grace' | 'lapsed' | 'slip') {
    const stage = await goShopping();
    const { visitor } = stage;
    // `goShopping` has signed somebody in already; this second sign-in puts the chosen account in
    // their place, so it must come before any read of subscriptions.
    await visitor.signIn(DEMO_ACCOUNTS[username]);
    const fetchHeld = () => visitor.read<HeldJson[]>('shop', 'subscriptions/public/user/subscriptions');
    const send = async (service: string, path: string, method: string, json: object) => {
      const response = await visitor.send(service, path, method, json);
      return response.status === 204 ? 204 : response.json();
    };
    const order = (productId: number, offeredPrice: number) =>
      send('shop', 'order/public', 'POST', { productId, offeredPrice, currency: 'EUR', paymentMethodId: 'stripe' });
    return { ...stage, fetchHeld, send, order };
  }

  it('renews itself until it is revoked, and ends when the operator says so', async () => {
    const { visitor, now, fetchHeld, send } = await subscribe('demo');
    const fetchStatus = async () => (await fetchHeld())[0]?.status;
    // Nothing is requested during these 100 days, so the renewals in between have to be worked out
    // when the subscription is next read.
    now.ms += 100 * DAY_MS;
    expect(await fetchStatus()).toBe('ACTIVE');
    // The 60 are seconds: the status holds at first and has run out after 61.
    await visitor.operator.control.setSubscription('demo', 'ACTIVE', 60);
    expect(await fetchStatus()).toBe('ACTIVE');
    now.ms += 61_000;
    expect(await fetchStatus()).toBe('SUSPENDED');

    const [method] = await visitor.read<{ id: number }[]>(
      'payments',
      'payments/public/customer-payment-methods?paymentSystem=stripe',
    );
    const [held] = await fetchHeld();
    const change = { userSubscriptionId: held?.id, customerPaymentMethodId: method?.id };
    const path = 'payments/public/subscription/change-customer-payment';
    // Another way to pay doesn't just replace the old one, it also brings the suspended
    // subscription back without any clock step.
    expect(await send('payments', path, 'POST', change)).toEqual({ status: 'SUCCEEDED' });
    expect(await fetchStatus()).toBe('ACTIVE');
    await send('shop', 'subscriptions/public/user/revoke', 'POST', { userSubscriptionId: held?.id });
    expect(await fetchStatus()).toBe('ACTIVE');
    // Revoking stops the next renewal but leaves the paid period alone. 31 days are enough to get
    // past its end.
    now.ms += 31 * DAY_MS;
    expect(await fetchStatus()).toBe('CANCELED');
  });

  it('begins once its order is paid, and only where the customer has none of its kind', async () => {
    const { now, visitor, fetchHeld, send, order } = await subscribe('demo');
    // Product 203 is refused because a paid plan of the same subscription is running. Product 211
    // belongs to another subscription and goes through.
    expect(await order(203, 17.99)).toMatchObject({ errors: [{ errorCode: 'OrderForAlreadyPurchasedSubscription' }] });
    const { id, userSubscriptionId } = await order(211, 4.99);
    // The account now holds the old subscription as well as the new one, so it is looked up by the
    // id that came with the order.
    const fetchNew = async () => (await fetchHeld()).find((held) => held.id === userSubscriptionId)?.status;
    expect(await fetchNew()).toBe('SUSPENDED');
    const [method] = await visitor.read<{ id: number }[]>(
      'payments',
      'payments/public/customer-payment-methods?paymentSystem=stripe',
    );
    const start = { referenceId: id, customerPaymentMethodId: method?.id };
    expect(await send('payments', 'payments/public/subscription/start', 'POST', start)).toMatchObject({
      status: 'STARTED',
    });
    now.ms += 2000;
    expect(await fetchNew()).toBe('ACTIVE');
  });

  it('tells what is still to be paid, and how', async () => {
    const fetchPayments = async (username: 'lapsed' | 'slip') => {
      const { visitor } = await subscribe(username);
      return visitor.read<object[]>('payments', 'payments/public/subscription/payments');
    };
    const payments = await fetchPayments('lapsed');
    // The discount stands beside the list price and doesn't replace it: the amount stays 12.99
    // while 0 was due.
    expect(payments.at(-1)).toMatchObject({ status: 'SUCCESS', amount: 12.99, discountedAmount: 0 });
    expect(payments.slice(0, 2)).toMatchObject([{ status: 'ERROR' }, { status: 'SUCCESS' }]);
    expect(await fetchPayments('slip')).toMatchObject([
      { status: 'PENDING_AUTHORIZATION', pgwAdditionalData: { resultCode: 'PresentToShopper' } },
    ]);
  });

  it('goes on after its grace period once the bank has approved the renewal', async () => {
    const { visitor, fetchHeld } = await subscribe('grace');
    expect((await fetchHeld())[0]?.status).toBe('GRACE_PERIOD');
    type Info = { extraParameters: { paymentStatus: string; clientSecret: string } };
    const [info] = await visitor.read<Info[]>('payments', 'payments/public/subscription/information');
    expect(info?.extraParameters.paymentStatus).toBe('requires_action');
    const body = JSON.stringify({ clientSecret: info?.extraParameters.clientSecret, isApproved: true });
    // This goes to the provider's address without the visitor's session; the client secret is what
    // ties the approval to the right charge.
    await fetch(`${visitor.operator.url}/pay/bank-answer`, { method: 'POST', body });
    expect((await fetchHeld())[0]?.status).toBe('ACTIVE');
  });
});
