import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { mw } from '../../../core/mw';
import { DAY_MS, SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import { SubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ScriptedApplicationStore } from '../../../platform/fake/ScriptedApplicationStore';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { captureLog } from '../../../testing/captureLog';
import { userSubscriptionOf } from '../../../testing/commerceRecords';
import { failure } from '../../../testing/failure';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { OwnedSource } from '../../core/adapter/PurchaseOperations';
import { loadShop } from './loadShop';
import { productFromJson } from './mappers/ProductMapper';
import { getOwned } from './owned';
import { getAdyenConfiguration } from './payments';
import {
  addCustomerPaymentMethod,
  deleteCustomerPaymentMethods,
  getCustomerPaymentMethodById,
  getCustomerPaymentMethods,
} from './storedMethods';
import {
  getCurrentMainUserSubscriptions,
  getSubscriptionPayments,
  getSubscriptionsPaymentInfo,
  revokeSubscription,
} from './subscriptions';

describe('a product', () => {
  beforeEach(() => void bindFakePlatform());

  it.each([
    [
      { vodDeliverable: { est: false, duration: 'P2D' } },
      { type: 'TransactionRent', duration: 2 * DAY_MS, isAvailableToRent: true },
    ],
    [{ vodDeliverable: { est: false } }, { duration: 0, isAvailableToRent: true, isAvailableToBuy: false }],
    [
      { vodDeliverable: { est: true, duration: 'P2D' } },
      { type: 'TransactionBuy', duration: 0, isAvailableToBuy: true },
    ],
    [{ vodDeliverable: {} }, { type: 'Free' }],
    [
      { subscription: { subscriptionId: 5, level: 2 } },
      { type: 'Subscription', parent: { id: '5', relation: { level: 2 } } },
    ],
    // Not the lowest level, from which any other would be an upgrade that is charged at once.
    [{ subscription: { subscriptionId: 5 } }, { parent: { id: '5', relation: { level: undefined } } }],
  ])('of %j is %j', (json, product) => {
    expect(productFromJson({ id: 1, ...json })).toMatchObject({ id: '1', ...product });
  });

  it('costs nothing that can’t be read, and tells what giving it back costs', () => {
    const price = { amount: 10, currency: 'EUR', paymentMethod: 'paypal' };
    const parkingLot = [
      { unit: 'P1M', prices: [{ amount: 3, currency: 'USD' }] },
      { unit: 'P1Y', prices: [{ ...price, amount: 5 }] },
    ];
    const { offers } = productFromJson({
      id: 1,
      prices: [
        { amount: 'ten', currency: 'EUR' },
        { amount: -5, currency: 'EUR' },
        { amount: 7, currency: 'EUR' },
      ],
      price,
      discountedPrice: { ...price, amount: 8 },
      parkingLot,
    });
    expect(offers).toMatchObject([
      { price: 7, discount: undefined, returnPolicy: { period: 'P1Y', price: 5 } },
      { price: 10, paymentMethodId: 'unsupported', discount: { price: 8 }, returnPolicy: { period: 'P1Y', price: 5 } },
    ]);
  });

  it('has the offers of the application store on a device that has one, and its own elsewhere', () => {
    const productExternalIds = [
      { salesChannel: 'amazon', externalId: 'a' },
      { salesChannel: 'googlePlay', externalId: 'g' },
    ];
    const plan = { id: 1, subscription: {}, productExternalIds, prices: [{ amount: 7 }] };
    expect(productFromJson(plan)).toMatchObject({ externalId: undefined, offers: [{ price: 7 }] });
    bindFakePlatform({ applicationStore: new ScriptedApplicationStore() });
    expect(productFromJson(plan)).toMatchObject({ externalId: 'g', offers: [] });
  });
});

it('a title is shown without its prices when they are slow, and has them once they come', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  vi.spyOn(mw.configuration, 'vodPurchasesEnabled', 'get').mockReturnValue(true);
  // Loading takes real time, which a fake clock doesn't give.
  await loadShop();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const prices = [{ productId: 'rent', amount: 3.99, currency: 'EUR' }];
  http.on('search/public/asset/film', jsonResponse({ uid: 'film', type: 'vod' }));
  http.on('order/public/access/film', jsonResponse({ status: 'BUYABLE' }));
  http.on('pricing/public/for-asset', () => delay(6 * SECOND_MS).then(() => jsonResponse(prices)));
  http.on('products/public/by-ids', jsonResponse([{ id: 'rent', vodDeliverable: { duration: 'P2D' } }]));
  const request = adapter.getTitleById('film');
  await vi.advanceTimersByTimeAsync(5 * SECOND_MS);
  const { contents } = await request;
  expect(contents).toMatchObject([{ products: [] }]);
  await vi.advanceTimersByTimeAsync(SECOND_MS);
  expect(contents).toMatchObject([{ products: [{ id: 'rent', offers: [{ price: 3.99 }] }] }]);
});

it('a bought title that is gone does not end the list of those that are owned', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const page = (...ids: string[]) => jsonResponse({ content: ids.map((assetUid) => ({ assetUid })) });
  http.on('order/public/my-library', page('a', 'gone'), page('b', 'c'), page('d'));
  adapter.getMediaByIds = async (ids) => ids.filter((id) => id !== 'gone').map((id) => new TitleObject(id));
  const pages = getOwned(adapter, 2, OwnedSource.Bought);
  const read = async () => {
    const { value, done } = await pages.next();
    return [value.map(({ id }) => id).join(''), done];
  };
  expect([await read(), await read(), await read()]).toEqual([
    ['a', false],
    ['bc', false],
    ['d', true],
  ]);
});

const billOf = (status: string, customerPaymentMethod: object, subscriptionStatus = 'Pending') => ({
  id: 7,
  referenceId: 5,
  productId: 4,
  amount: 9,
  status,
  creationDate: '2026-03-01',
  periodStart: '2026-03-01',
  periodEnd: '2026-04-01',
  userSubscription: {
    id: 3,
    shopProductId: 4,
    referenceId: 5,
    status: subscriptionStatus,
    amount: 9,
    customerPaymentMethod,
  },
});

it('reads a slip by itself where the list doesn’t have its text, also from a payment with a number for its id', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const slipMethod = { id: 1, type: 'boleto_bancario', paymentSystem: 'adyen', externalData: {} };
  const payment = billOf('PendingAuthorization', slipMethod);
  http.on('subscription/payments', jsonResponse([{ ...payment, pgwAdditionalData: {} }]));
  const slip = { resultCode: 'PresentToShopper', reference: '0042', paymentLink: 'https://bank.example/slip' };
  http.on('payments/public/7', jsonResponse({ ...payment, pgwAdditionalData: slip }));
  const [read] = await getSubscriptionPayments(adapter, {});
  expect(read).toMatchObject({ id: '7', bankSlipInfo: { reference: '0042' } });
});

it('keeps the payments of a subscription whose state or card it doesn’t know', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const card = { id: 1, type: 'card', paymentSystem: 'new', displayData: {} };
  http.on('subscription/payments', jsonResponse([billOf('Success', card, 'Trialing')]));
  const info = { userSubscriptionId: 3, paymentSystem: 'stripe', customerPaymentMethodType: 'card' };
  const extraParameters = { paymentStatus: 'requires_action', clientSecret: 'secret' };
  const infos = [
    { ...info, status: 'Trialing' },
    { ...info, status: 'Incomplete', extraParameters },
    { ...info, paymentSystem: 'yuno', customerPaymentMethodType: 'pse', status: 'Started' },
  ];
  http.on('subscription/information', jsonResponse(infos));
  expect(await getSubscriptionPayments(adapter, {})).toMatchObject([{ id: '7', userSubscription: { id: '3' } }]);
  // The bank is only asked where the payment counts as open.
  const { Started, CreationIncomplete } = SubscriptionStatus;
  expect(await getSubscriptionsPaymentInfo(adapter)).toMatchObject([
    { status: Started },
    { status: CreationIncomplete },
    // Not the form inside the application, which the viewer may have left.
    { status: Started, customerPaymentMethodType: PaymentMethodType.Checkout },
  ]);
});

it('has the oldest payment first, and a refused one before that which made up for it', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const bill = billOf('Success', {});
  const [last, paid, refused] = [
    { ...bill, id: 3, periodStart: '2026-04-01' },
    { ...bill, id: 2, creationDate: '2026-03-02' },
    { ...bill, id: 1, status: 'Error' },
  ];
  http.on('subscription/payments', jsonResponse([last, paid, refused]));
  expect((await getSubscriptionPayments(adapter, {})).map(({ id }) => id)).toEqual(['1', '2', '3']);
});

it('counts a plan that runs without an order, or without its price, as a gift', async () => {
  const { adapter, http } = await createScriptedJsonAdapter();
  const plan = { product: { id: 4, subscription: {} }, subscription: { id: 'main', mainSubscription: true } };
  const unpriced = { id: 5, productId: 4, creationDate: '2026-03-01' };
  const held = [
    { id: 1, status: 'Active', ...plan },
    { id: 2, status: 'Active', order: unpriced, ...plan },
    { id: 3, status: 'Suspended', ...plan },
    { id: 4, status: 'Active', order: { id: 6, amount: 9, paymentMethodId: 'stripe' }, ...plan },
  ];
  http.on('user/subscriptions', jsonResponse(held));
  http.on('subscription/information', jsonResponse([]));
  const found = await getCurrentMainUserSubscriptions(adapter);
  expect(found.map((one) => [one.id, one.isGift(), one.isFree()])).toEqual([
    ['1', true, false],
    ['2', true, false],
    ['4', false, false],
  ]);
});

it.each([
  ['can’t be read', jsonResponse({}, 500)],
  ['doesn’t name it any more', jsonResponse([])],
])('a subscription is cancelled though the list that is read next %s', async (_, list) => {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('user/revoke', jsonResponse({}));
  http.on('user/subscription', list);
  const userSubscription = userSubscriptionOf();
  expect(await revokeSubscription(adapter, { userSubscription })).toBe(userSubscription);
});

describe('a means of payment', () => {
  const card = { id: 7, type: 'card', paymentSystem: 'adyen', displayData: { type: 'card', expiryMonth: '05' } };
  const method = { paymentSystem: PaymentSystem.Adyen, type: PaymentMethodType.Card, externalData: { token: 't' } };
  const METHODS = 'customer-payment-methods';

  it.each([
    ['without a card', {}, failure('UnknownError')],
    ['that asks the shopper', { resultCode: 'RedirectShopper' }, { cancellable: false }],
    ['for PayPal’s window', { resultCode: 'Pending', action: { paymentMethodType: 'paypal' } }, { cancellable: false }],
    ['that waits for Pix', { resultCode: 'Pending', action: { paymentMethodType: 'pix' } }, { cancellable: true }],
    ['that refuses', { resultCode: 'Refused' }, { message: 'Unexpected result code Refused' }],
  ])('is not added by an answer %s', async (_, adyenResponse, outcome) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on(METHODS, jsonResponse({ extraParameters: { adyenResponse } }));
    await expect(addCustomerPaymentMethod(adapter, method)).rejects.toMatchObject(outcome);
  });

  it('is read where the answer tells only its address', async () => {
    const answer = {
      ...jsonResponse({}),
      headers: new Headers({ 'Content-Type': 'application/json', Location: '/methods/7' }),
    };
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on(METHODS, answer);
    adapter.getCustomerPaymentMethodById = async (id) => ({
      id,
      type: PaymentMethodType.Card,
      paymentSystem: PaymentSystem.Adyen,
    });
    expect(await addCustomerPaymentMethod(adapter, method)).toMatchObject({ id: 7 });
  });

  it('stays out of the log, wherever it is told of', async () => {
    const log = captureLog();
    const { adapter, http } = await createScriptedJsonAdapter();
    const secret = { ...card, id: 7, displayData: { ...card.displayData, lastFourDigits: '4321' } };
    const form = { clientKey: 'key', environment: 'test', countryCode: 'DE', paymentMethods: [] };
    http.on(METHODS, jsonResponse([secret]));
    http.on(`${METHODS}/7`, jsonResponse(secret));
    http.on('adyen/configuration', jsonResponse({ ...form, storedPaymentMethods: [secret] }));
    await getCustomerPaymentMethods(adapter, PaymentSystem.Adyen);
    await getCustomerPaymentMethodById(adapter, 7);
    await getAdyenConfiguration(adapter, { amount: 5, currency: 'EUR' });
    expect(log()).not.toContain('4321');
  });

  it('is left out of the list where it can’t be read, and tells why it can’t be deleted', async () => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on(METHODS, jsonResponse([card, { ...card, displayData: null }, { ...card, type: 'gold' }]));
    const [found, ...others] = await getCustomerPaymentMethods(adapter, PaymentSystem.Adyen);
    expect([found, others]).toMatchObject([{ id: 7, displayData: { expiryMonth: 5 } }, []]);

    http.on(METHODS, textResponse('', 204));
    http.on(`${METHODS}/2`, jsonResponse({ errors: [{ errorCode: 'ActiveSubscriptionModificationException' }] }, 409));
    // It was deleted by a request whose answer was lost.
    http.on(`${METHODS}/3`, jsonResponse({}, 404));
    expect(await deleteCustomerPaymentMethods(adapter, [1, 2, 3])).toMatchObject([
      { id: 2, error: failure('PaymentMethodAssociatedWithSubscription') },
    ]);
  });
});
