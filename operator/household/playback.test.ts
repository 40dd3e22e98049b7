import { expect, it } from 'vitest';
import { AccountDirectory } from '../AccountDirectory';
import { Catalogue } from '../catalogue/Catalogue';
import { DAY_MS } from '../catalogue/time';
import { Shop } from '../shop/Shop';
import { Households } from './Households';
import { accessTo } from './playback';

/** While the match of the day is on. */
const EVENING_MS = Date.parse('2026-03-10T18:30:00Z');

function setUp() {
  const clock = { timeMs: EVENING_MS, nowMs: () => clock.timeMs };
  const catalogue = new Catalogue({ seed: 'any', clock, channelCount: 60, isSelling: true });
  const shop = new Shop(catalogue, ['billing']);
  const accounts = new AccountDirectory();
  const household = new Households({ accounts, catalogue, clock, shop }).of(
    accounts.findByCredentials('noa', 'noa') ?? expect.fail('No such account'),
  );
  const find = (uid: string) => catalogue.find(uid) ?? expect.fail(`No ${uid}`);
  const accessAt = (timeMs: number, uid: string) =>
    accessTo({ catalogue, shop, household, nowMs: timeMs }, find(uid)).status;
  const buy = (id = 0) => {
    const product = shop.findProduct(id) ?? expect.fail('No such product');
    const order = {
      product,
      paymentMethodId: 'billing',
      createdMs: EVENING_MS,
      amount: 6.99,
      currency: 'EUR',
    } as const;
    return household.addOrder(order, 'DELIVERED');
  };
  return { catalogue, shop, household, accessAt, buy };
}

it('opens the channels of a package to watch and to record, until that is given up', () => {
  const { catalogue, household, accessAt, buy } = setUp();
  const [gold] = catalogue.channels.filter(({ number }) => number === 52);
  const [event] = gold ? catalogue.guide.getEvents(gold, EVENING_MS, EVENING_MS + 1) : [];
  if (!event) throw new Error('Nothing is on');
  const record = () => household.recorder.record(event, {}, EVENING_MS);
  expect(accessAt(EVENING_MS, 'channel-52')).toBe('unavailable');
  expect(record).toThrow('notAllowed');

  const order = buy(125);
  expect(accessAt(EVENING_MS, 'channel-52')).toBe('available');
  expect(record()).toMatchObject({ state: 'running' });
  order.moveTo('CANCELED', EVENING_MS + DAY_MS);
  expect(accessAt(EVENING_MS + DAY_MS, 'channel-52')).toBe('unavailable');
});

it('shows a match that is sold by itself to whoever has bought it, and not the one of the next day', () => {
  const { catalogue, shop, accessAt, buy } = setUp();
  const [ring] = catalogue.specialChannels.filter(({ isPayPerView }) => isPayPerView);
  if (!ring) throw new Error('No channel sells its programmes');
  const [match] = catalogue.guide.getEvents(ring, EVENING_MS, EVENING_MS + 1);
  expect(accessAt(EVENING_MS, ring.uid)).toBe('unavailable');
  buy(shop.getOffers(match?.uid ?? '')[0]?.id);
  expect([EVENING_MS, EVENING_MS + DAY_MS].map((timeMs) => accessAt(timeMs, ring.uid))).toEqual([
    'available',
    'unavailable',
  ]);
});
