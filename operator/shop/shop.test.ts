import { expect, it } from 'vitest';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import { Visitor } from '../testing/Visitor';
import { ORDER_STATES } from './Order';

interface OrderJson {
  id: number;
  orderStatus: string;
  creationDate: string;
}

async function goShopping() {
  const now = { ms: Date.parse('2026-03-10T20:07:00Z') };
  const visitor = await Visitor.signedIn({ paymentMethods: ['stripe'], clock: { nowMs: () => now.ms } });
  const fetchAccess = async (assetId: string) =>
    (await visitor.read<{ status: string }>('shop', `order/public/access/${assetId}`)).status;
  const fetchOrders = (query = '') =>
    visitor.read<{ content: OrderJson[]; totalElements: number }>('shop', `order/public/for-account?${query}`);
  return { visitor, now, fetchAccess, fetchOrders };
}

it('sells nothing unless it is asked to', async () => {
  const visitor = await Visitor.signedIn();
  expect(await visitor.read('payments', 'payments/public')).toEqual([]);
  expect(await visitor.read('shop', 'order/public/for-account')).toEqual({ content: [], totalElements: 0 });
  expect((await visitor.send('catalogue-search', 'search/public/asset/film-to-rent')).status).toBe(404);
});

it('has old orders in every state, by pages and by state', async () => {
  const { fetchOrders } = await goShopping();
  const { content, totalElements } = await fetchOrders('page=1&size=100&sort=creationDate,desc');
  expect([content.length, totalElements]).toEqual([40, 40]);
  expect(new Set(content.map(({ orderStatus }) => orderStatus))).toEqual(new Set(ORDER_STATES));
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
  const statuses = () => Promise.all(['film-bought', 'film-rented', 'film-to-rent', 'film-1'].map(fetchAccess));
  const play = async () => (await visitor.send('playback', 'ticket', 'POST', { assetId: 'film-rented' })).status;
  expect(await statuses()).toEqual(['available', 'available', 'unavailable', 'available']);
  expect(await play()).toBe(200);
  now.ms += 2 * DAY_MS - 5 * HOUR_MS;
  expect(await statuses()).toEqual(['available', 'unavailable', 'unavailable', 'available']);
  expect(await play()).toBe(403);
  const { content } = await visitor.read<{ content: { assetUid: string }[] }>('shop', 'order/public/my-library');
  expect(content.map(({ assetUid }) => assetUid)).toEqual(['film-bought']);
});
