import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtXmlOperator } from '../../../../operator/testing/adapterAtOperator';
import { mw } from '../../../core/mw';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { DAY_MS } from '../../../core/time';
import { ProductFilter } from '../../../model/commerce/orderTypes';
import { PurchaseMethod } from '../../../model/commerce/paymentTypes';
import { ProductType } from '../../../model/media/mediaTypes';
import { failure } from '../../../testing/failure';
import { OwnedSource } from '../../core/adapter/PurchaseOperations';

const { Billing } = PurchaseMethod;
const OWNED = { filters: [ProductFilter.Entitled], productType: ProductType.Subscription };
const OFFERED = {
  filters: [ProductFilter.Available, ProductFilter.NotEntitled, ProductFilter.HasOfferPrice],
  productType: ProductType.Subscription,
};
const GOLD = { productId: '125', offerId: '125-0' };

const goShopping = () => signedInAtXmlOperator(DEMO_ACCOUNTS.demo, { paymentMethods: ['billing'] });

it('sells a package, whose channels then have to be read, and ends it with the month', async () => {
  const { adapter, control } = await goShopping();
  const [gold, ...others] = await adapter.getProducts(OFFERED);
  expect(others).toEqual([]);
  expect(gold).toMatchObject({
    ...{ id: '125', name: 'Arenza Gold', isEntitled: false, onlineUnsubscriptionAllowed: true },
    offers: [{ id: '125-0', price: 6.99, currency: 'EUR' }],
    channels: [{ id: 'channel-52' }, { id: 'channel-53' }],
  });
  expect(await adapter.purchase(Billing, GOLD)).toEqual({ productId: '125', needToRefreshChannels: true });
  expect(await adapter.getProducts(OFFERED)).toEqual([]);
  await expect(adapter.purchase(Billing, GOLD)).rejects.toMatchObject(failure('PurchaseAlreadyAcquired'));

  // It counts from the moment of the purchase, and not of the bill.
  const order = (await control.fetchOrders()).at(-1);
  await control.moveOrders('PENDING_DELIVERY', order?.id);
  expect((await adapter.getProducts(OWNED)).map(({ id }) => id)).toContain('125');
  expect((await adapter.getChannels()).find(({ id }) => id === 'channel-52')?.products).toMatchObject([{ id: '125' }]);
  await control.moveOrders('DELIVERED', order?.id);

  const { content } = await adapter.getOrderList({ page: 1, size: 1, sort: true });
  expect(content).toMatchObject([{ id: '125', isPackage: true }]);

  await adapter.unsubscribe(Billing, GOLD);
  const owned = await adapter.getProducts(OWNED);
  expect(owned.find(({ id }) => id === '125')).toMatchObject({ isEntitled: true, unsubscriptionPending: true });
  await expect(adapter.unsubscribe(Billing, GOLD)).rejects.toMatchObject(failure('UnsubscribeAlreadyRequested'));
});

it('buys once, also when the answer is lost, and claims nothing that was not bought', async () => {
  const { adapter, control } = await goShopping();
  const countPurchases = async () =>
    (await control.fetchRequests()).filter(({ endpoint }) => endpoint === 'Product.Purchase').length;
  const purchases = { service: 'quorin', endpoint: 'Product.Purchase', times: 1 } as const;
  await control.cause({ kind: 'status', status: 503, ...purchases });
  await expect(adapter.purchase(Billing, GOLD)).rejects.toMatchObject(failure('BOServerError'));
  expect(await adapter.getProducts(OFFERED)).toHaveLength(1);
  await control.cause({ kind: 'drop', ...purchases });
  expect(await adapter.purchase(Billing, GOLD)).toMatchObject({ needToRefreshChannels: true });
  expect(await countPurchases()).toBe(2);
  // Now nobody can say whether it has ended.
  await control.cause({ kind: 'drop', service: 'quorin', endpoint: 'Product.Unsubscribe', times: 1 });
  await control.cause({ kind: 'refuse', service: 'quorin', endpoint: 'Product' });
  await expect(adapter.unsubscribe(Billing, GOLD)).rejects.toMatchObject(failure('TransactionNotFinalized'));
});

it("doesn't call a purchase failed that only takes long", async () => {
  const { adapter, control } = await goShopping();
  const timeout = vi.spyOn(mw.configuration, 'httpRequestTimeout', 'get').mockReturnValue(300);
  await control.cause({ kind: 'slow', delayMs: 1000, service: 'quorin', endpoint: 'Product.Purchase' });
  expect(await adapter.purchase(Billing, GOLD)).toMatchObject({ productId: GOLD.productId });
  timeout.mockRestore();
  expect(await adapter.getProducts(OFFERED)).toEqual([]);
});

it('offers only what has a price that can be told', async () => {
  const { adapter } = await goShopping();
  const { contents } = await adapter.getTitleById('film-many-offers');
  const offers = contents.flatMap(({ products }) => products.flatMap((product) => product.offers));
  expect(Object.fromEntries(offers.map(({ id, price }) => [id, price]))).toEqual({
    ...{ '111-0': 1.99, '112-0': 3.99, '113-0': 14.9, '114-0': 5.49 },
    ...{ '115-0': 11.99, '116-0': 44.9, '117-0': 12.99 },
  });
});

it('lists what was paid for in pages, the latest first, and what can be watched for it', async () => {
  const { adapter } = await goShopping();
  const media = await adapter.getTitleById('film-to-rent');
  expect(media.isPlayAllowed()).toBe(false);
  const { result } = await adapter.purchase(Billing, { productId: '101', offerId: '101-0', media });
  expect(result).toMatchObject({ id: media.id });
  expect(result && 'isPlayAllowed' in result && result.isPlayAllowed()).toBe(true);

  const { content, totalElements } = await adapter.getOrderList({ page: 1, size: 2, sort: true });
  expect(content).toMatchObject([{ id: '101', mediaId: media.id, price: 3.99, currency: 'EUR' }, {}]);
  expect(content[0]?.creationDate?.getTime()).toBeGreaterThan(Date.now() - DAY_MS);
  expect(totalElements).toBeGreaterThan(2);
  expect(await adapter.getProductById('101')).toMatchObject({ name: 'The Borrowed Summer', isEntitled: true });

  const matchOnChannel59 = `${100_059 + Math.floor(Date.now() / DAY_MS) * 100}`;
  const describeContents = async (id: string) =>
    (await fetchWholeGeneratorContent(await adapter.getProductContents(id))).map(
      (held) => `${held.getType()} ${held.id}`,
    );
  expect(await Promise.all(['101', '121', matchOnChannel59].map(describeContents))).toEqual([
    ['Title film-to-rent'],
    ['Title film-in-package', 'Title film-in-package-2', 'Title film-in-package-3'],
    [expect.stringMatching(/^Event /)],
  ]);

  const getOwned = async (source: OwnedSource) =>
    (await fetchWholeGeneratorContent(adapter.getOwned({ pageSize: 20, source }))).map(({ id }) => id);
  expect(await getOwned(OwnedSource.Rented)).toEqual([media.id, 'film-rented']);
  expect(await getOwned(OwnedSource.Bought)).toEqual(['film-bought']);
  // For good, so that it comes without an end.
  expect((await adapter.getTitleById('film-bought')).isPlayAllowed()).toBe(true);
  expect(await getOwned(OwnedSource.All)).toHaveLength(3);
});
