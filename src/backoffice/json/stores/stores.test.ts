/*
 * Tests the way from store records to offers and linked subscriptions. Price texts, plans and
 * purchases are first checked on the mappers alone, without any network. The linking tests then
 * run against a scripted back office, where both the request body and the outcome are compared.
 * Most cases are table rows, so a new store format usually needs just another row.
 */
import { describe, expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { ExternalSubscriptionType } from '../../../model/commerce/subscriptionTypes';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import { failure } from '../../../testing/failure';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { amazonMapper } from './amazonMapper';
import { appleMapper } from './appleMapper';
import { googleMapper } from './googleMapper';
import { linkSubscription } from './linkSubscription';
import { parseLocalizedPrice } from './localizedPrice';

// The rows differ in what the last mark means. In '¥1,200' three digits follow it, so it parts
// thousands and the result is 1200. In '₹1,00,000.50' two digits follow, so they are decimals and
// the other marks are dropped. 'Rs. 99' is first reduced to '.99', and only the removal of the
// leading mark keeps it from becoming 0.99.
it.each([
  ['$4.99', 4.99],
  ['4,99 EUR', 4.99],
  ['$1,299.00', 1299],
  ['1.299,00 €', 1299],
  ['¥1,200', 1200],
  ['Rs. 99', 99],
  ['₹1,00,000.50', 100000.5],
])('the price "%s" is %d', (text, price) => {
  expect(parseLocalizedPrice(text)).toBe(price);
});

it('a text without a number is no price', () => {
  expect(() => parseLocalizedPrice('free')).toThrow(expect.objectContaining({ type: MWErrorType.ParsingError }));
});

describe('a plan of a store', () => {
  // Mode 1 recurs without end and mode 2 for a limited time, as in googleMapper's enum. Amounts
  // are texts in micros, which is why '990000' stands for 0.99.
  const phase = (recurrenceMode: number, priceAmountMicros: string) => ({
    recurrenceMode,
    priceAmountMicros,
    billingPeriod: 'P1M',
    priceCurrencyCode: 'EUR',
  });
  const atGoogle = (...pricingPhaseList: object[]) => ({
    platform: 'android',
    subscriptionOfferDetails: [{ offerToken: 'token', pricingPhases: { pricingPhaseList } }],
  });
  // Amazon's own product data is nested as a JSON text within the record, so it has to be
  // serialised here.
  const atAmazon = (original: object) => ({
    platform: 'amazon',
    originalJson: JSON.stringify(original),
    localizedPrice: '$4.99',
    currency: 'USD',
  });
  const introduction = { promotionPlans: [{ promotionPrice: '$0.99' }] };

  // All three rows must end in the period P1M, though each store words it differently. Google's
  // row puts a free phase before the reduced one: the discount of 0.99 proves that the free phase
  // is passed over and not taken for a price of 0.
  it.each([
    [
      googleMapper,
      atGoogle(phase(2, '0'), phase(2, '990000'), phase(1, '4990000')),
      { id: 'token', price: 4.99, currency: 'EUR', paymentMethodId: 'googleplay', discount: { price: 0.99 } },
    ],
    [
      amazonMapper,
      atAmazon({ subscriptionPeriod: 'Monthly', promotions: [introduction] }),
      { price: 4.99, currency: 'USD', paymentMethodId: 'amazon', discount: { price: 0.99, currency: 'USD' } },
    ],
    [
      appleMapper,
      {
        platform: 'ios',
        price: '4.99',
        currency: 'EUR',
        subscriptionPeriodNumberIOS: '1',
        subscriptionPeriodUnitIOS: 'MONTH',
      },
      { price: 4.99, currency: 'EUR', paymentMethodId: 'itunes', discount: undefined },
    ],
  ])('has the price and the period that the store tells (%#)', (mapper, product, offer) => {
    expect(mapper.createSubscriptionMetadata(product)).toMatchObject({ billingPeriod: 'P1M', offers: [offer] });
  });

  // Each row breaks one thing, and the message shows which check has caught it. The third gives an
  // Amazon record to the Google mapper, whose platform check comes before any reading of offers.
  it.each([
    [googleMapper, atGoogle(phase(2, '990000')), 'No main pricing phase'],
    [googleMapper, atGoogle(phase(1, 'abc')), 'abc is not a valid integer'],
    [googleMapper, atAmazon({}), 'Subscription platform amazon is not supported'],
    [amazonMapper, atAmazon({ subscriptionPeriod: 'Daily' }), /^Error parsing subscription billing period: .*'Daily'/],
    [amazonMapper, { platform: 'amazon' }, 'Missing original JSON in response'],
  ])('is refused where it can’t be made out (%#)', (mapper, product, message) => {
    expect(() => mapper.createSubscriptionMetadata(product)).toThrow(message);
  });
});

// The Google record is empty, while the Amazon one has its purchase token and lacks just the user,
// so the message must name the user ID.
it('a purchase without its identifiers can’t be linked', () => {
  expect(() => googleMapper.createExternalSubscription({})).toThrow('Missing purchase token in parameters');
  expect(() => amazonMapper.createExternalSubscription({ purchaseToken: '1' })).toThrow(
    'Missing user ID in parameters',
  );
});

describe('a purchase of a store', () => {
  const order = { id: 1, productId: 2, paymentMethodId: 'googleplay', amount: 0, creationDate: '2030-01-01T00:00:00Z' };
  const held = {
    id: 'held',
    status: 'Active',
    startTime: '2030-01-01T00:00:00Z',
    order,
    product: { id: 2, subscription: { subscriptionId: 1 } },
    subscription: { id: 1 },
  };
  const purchase = { productId: 'sku', transactionDate: 0, externalData: {} };
  const google = { ...purchase, type: ExternalSubscriptionType.Google, purchaseToken: 'secret' } as const;
  const amazon = { ...purchase, type: ExternalSubscriptionType.Amazon, receiptId: 'receipt', userId: 'user' } as const;

  // The answer is a single object in one row and a list in the other. Of the list, the
  // subscription 'held' must win over 'other', since the first entry is taken.
  it.each([
    [google, held, { purchaseToken: 'secret' }],
    [amazon, [held, { ...held, id: 'other' }], { receiptIds: ['receipt'], userId: 'user' }],
  ])('becomes a subscription of the account (%#)', async (bought, answer, body) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on('/link', jsonResponse(answer));
    expect(await linkSubscription(adapter, bought)).toMatchObject({ id: 'held' });
    expect(JSON.parse(http.requestsTo('/link')[0]?.body ?? '')).toEqual(body);
  });

  // An empty text and an empty list both mean that nothing was linked, and so count as outdated. A
  // 403 takes the other way, through the request's error handler.
  it.each([
    ['that has run out', google, textResponse(''), 'ExternalSubscriptionIsOutdated'],
    ['that has run out', amazon, jsonResponse([]), 'ExternalSubscriptionIsOutdated'],
    ['of another account', google, jsonResponse({ message: 'No' }, 403), 'ExternalSubscriptionAlreadyLinked'],
  ] as const)('%s is refused as such', async (_, bought, answer, type) => {
    const { adapter, http } = await createScriptedJsonAdapter();
    http.on('/link', answer);
    await expect(linkSubscription(adapter, bought)).rejects.toMatchObject(failure(type));
  });
});
