/*
 * Checks how configured parameter names become numbered values. Each case binds a fake middleware
 * with its own settings, customer data and products, then asks for the dimensions of a trailer and
 * compares them as "number=value" strings.
 */
import { expect, it } from 'vitest';
import { ContentType, ProductType } from '../../model/media/mediaTypes';
import { ProductObject } from '../../model/media/ProductObject';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { getYouboraCustomDimensions } from './youbora';

/**
 * One product for each combination the filters must tell apart: a subscription without a price
 * counts as granted, one with a price as purchased, and the film is purchased but no subscription.
 */
const owned = [
  { name: 'Basic', type: ProductType.Subscription },
  { name: 'Sport', type: ProductType.Subscription, purchasedPrice: 9 },
  { name: 'Film', type: ProductType.TransactionBuy, purchasedPrice: 4 },
].map((fields) => ({ product: Object.assign(new ProductObject(fields.name), fields) }));

function dimensionsOf(parameters: string[], contentType = ContentType.VOD, Youbora?: object): string[] {
  const CustomDimensions = parameters.map((parameter, index) => ({ dimension: index + 1, parameter }));
  bindFakeMiddleware({
    configuration: { youbora: { CustomDimensions } as never },
    customer: { getCustomData: () => ({ Youbora }) as never },
    catalog: { entitledProducts: { getProducts: () => owned } as never },
  });
  const trailer = Object.assign(new TitleObject(), { isTrailer: true });
  return getYouboraCustomDimensions(trailer, contentType, 'SVOD').map(
    ({ dimension, value }) => `${dimension}=${value}`,
  );
}

it.each([
  ['owned-products', 'Basic,Sport,Film'],
  ['owned-subscriptions', 'Basic,Sport'],
  ['granted-subscriptions', 'Basic'],
  ['purchased-products', 'Sport,Film'],
  ['purchased-subscriptions', 'Sport'],
  ['content-type', 'SVOD'],
  ['is-trailer', '1'],
])('gives %s as %s', (parameter, value) => {
  expect(dimensionsOf([parameter])).toEqual([`1=${value}`]);
});

it("sends an empty value, leaves out a placeholder, and prefers the customer's own data", () => {
  const parameters = ['content-type', 'empty-value', 'unknown', 'is-trailer'];
  // The live content type is empty and still sent. The two names without a rule are dropped, and
  // the last keeps its number 4 instead of moving up.
  expect(dimensionsOf(parameters, ContentType.LIVE)).toEqual(['1=', '4=1']);
  const own = { ExtraParameter1: '', ExtraParameter2: 'gold', ExtraParameter4: 'no' };
  // The customer's empty first value falls back to "SVOD", "gold" fills a placeholder, and "no"
  // replaces the computed "1".
  expect(dimensionsOf(parameters, ContentType.VOD, own)).toEqual(['1=SVOD', '2=gold', '4=no']);
});
