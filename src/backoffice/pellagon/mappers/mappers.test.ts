import { beforeEach, expect, it } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { UNRATED } from '../protocol/vocabulary';
import { RatingScale } from '../settings/RatingScale';
import { channelsFromJson } from './channelMapper';
import type { GuideFacts } from './eventMapper';
import { eventsFromJson } from './eventMapper';
import type { ScaledPicture } from './pictures';
import { episodePictures, programmePicture, seasonPictures, titlePictures } from './pictures';
import { findPrice } from './price';
import { findTrailerInJson, pricesFromJson, titleFromJson } from './titleMapper';

const scale = new RatingScale([
  ['a', 'A'],
  ['b', 'B'],
]);

beforeEach(() => {
  bindFakePlatform();
  bindFakeModelContext();
});

it.each([
  ['$3.99', 3.99, 'USD'],
  ['0,99 €', 0.99, 'EUR'],
  ['1,299.00 ₪', 1299, 'ILS'],
  ['\u200f1.299,50 \u200f₪', 1299.5, 'ILS'],
  ['1 299 €', 1299, 'EUR'],
  ['KWD 0,990', 0.99, 'KWD'],
  ['0,00 €', 0, 'EUR'],
  ['3.99', 3.99, undefined],
  ['$3.99 €', 3.99, undefined],
  ['kr 39', 39, undefined],
  ['From $3.99', 3.99, 'USD'],
  ['3,99 € TTC', 3.99, 'EUR'],
  ['KWD 1.500', 1.5, 'KWD'],
  ['KWD 1,299.500', 1299.5, 'KWD'],
  ['$0.00 USD', 0, 'USD'],
  ['$.99', 0.99, 'USD'],
  [',99 €', 0.99, 'EUR'],
  ['Rs.99', 99, undefined],
  ['रु.99', 99, undefined],
])('"%s" is %s of %s', (text, amount, currency) => {
  expect(findPrice(text)).toEqual({ amount, currency });
});

it.each(['', 'free', '20% off', '0% off 3.99', '0 of 5', 'From 0 €', '0,00 € TTC', '3.99.1', undefined])(
  '"%s" is no price',
  (text) => {
    expect(findPrice(text)).toBeUndefined();
  },
);

const saleOf = (price: object) => {
  const prices = pricesFromJson({ vodMediaPrices: { film: price } });
  const film = { id: 'film', sourceSummary: [{}], duration: 60 };
  return titleFromJson(film, scale, { price: prices.get('film') }).contents[0]?.products.map(
    ({ type, isEntitled, isAvailableToRent, offers }) => [type, isEntitled, isAvailableToRent, offers[0]?.price],
  );
};
const svodProd = { plus: { name: 'Plus', subscribed: true }, gold: { name: 'Gold', subscribed: false } };
const { Free, Subscription, TransactionRent } = ProductType;

it.each([
  { price: { price: '$3.99' }, products: [[TransactionRent, true, true, 3.99]] },
  { price: { price: '$0.00' }, products: [[Free, true, true, 0]] },
  { price: {}, products: [[TransactionRent, true, false, undefined]] },
  {
    price: { price: '$3.99', svodProd, isSubscriptionOnly: true },
    products: [
      [Subscription, true, false, undefined],
      [Subscription, false, false, undefined],
    ],
  },
])('what costs $price is had by $products', ({ price, products }) => {
  expect(saleOf(price)).toEqual(products);
});

it('a title without a stream or a length can not be played, whoever has bought it', () => {
  const state = EntitlementState.Entitled;
  const read = (media: object) => titleFromJson({ id: 'film', ...media }, scale, { state });
  expect(read({ sourceSummary: [{}], duration: 60 }).getPlayable()).toBeDefined();
  for (const title of [read({ duration: 60 }), read({ sourceSummary: [{}], duration: 0 })]) {
    expect([title.getPlayable(), title.entitlementState]).toEqual([undefined, EntitlementState.Unknown]);
  }
});

it('a trailer plays without a right to its title', () => {
  const title = titleFromJson({ id: 'film', title: 'Film' }, scale);
  const trailer = findTrailerInJson({ trailerURLs: [{ url: 'a', container: 'dash' }] }, title);
  expect([trailer?.parentId, trailer?.isPlayAllowed(), trailer?.customProperties.playbackStream?.url]).toEqual([
    'film',
    true,
    'a',
  ]);
  expect(findTrailerInJson({ trailerURLs: [] }, title)).toBeUndefined();
});

it.each([
  [programmePicture({ posterID: '7' }), { width: 350, height: 100 }, '/scaled/program/7-16x9-351.jpg'],
  [programmePicture({ posterID: '7' }), { width: 9000, height: 9000 }, '/scaled/program/7-16x9-1536.jpg'],
  [titlePictures({ vendor: 'v', id: 7 }), undefined, 'vod/v/en_US/poster/scaled/vod/landscape/text/7-16x9-1920.jpg'],
  [
    seasonPictures({ vendor: 'v', seriesID: 's', season: 0 }),
    { width: 100, height: 56 },
    'vod/v/en_US/season/0/scaled/vod/landscape/text/s-16x9-126.jpg',
  ],
  [
    episodePictures({ vendor: 'v', seriesID: 's', season: 2, episodeNum: 3 }),
    { width: 126, height: 71 },
    'vod/v/en_US/season/2/episode/3/scaled/vod/landscape/text/s-16x9-126.jpg',
  ],
])('%# has the next width above the one wanted', ([picture], size, path) => {
  expect((picture as ScaledPicture).getPath(size)).toBe(path);
});

it.each([
  { isRestartTVAvailable: 'current', rules: { restartTVAvailable: true, restartTVWindow: 0 } },
  { isRestartTVAvailable: '90', rules: { restartTVAvailable: true, restartTVWindow: 90 * MINUTE_MS } },
  { isRestartTVAvailable: '0', rules: { restartTVAvailable: false, restartTVWindow: 0 } },
  { isRestartTVAvailable: 'abc', rules: { restartTVAvailable: false, restartTVWindow: 0 } },
  { rules: { isPLTVAvailable: false, isFFWDEnabledPLTV: true, isFFWDEnabledCUTV: false } },
  { isPLTVAvailable: 'true', isFFWDEnabledPLTV: 'false', rules: { isPLTVAvailable: true, isFFWDEnabledPLTV: false } },
])('a channel with $isRestartTVAvailable / $isPLTVAvailable has the rules $rules', ({ rules, ...domainProperties }) => {
  const [channel] = channelsFromJson({ channels: [{ id: 1, majorNumber: 5, domainProperties }] });
  expect(channel).toMatchObject({ name: '5', isSubscribed: false, customProperties: { domainProperties: rules } });
});

const startDateTime = Date.UTC(2026, 0, 1, 20);
const endDateTime = startDateTime + HOUR_MS;
const programme = { id: 'e', channelID: 'c', startDateTime, endDateTime };
const channels = [{ id: 'c', domainProperties: { isRestartTVAvailable: '90', isRecordableNDVR: 'true' } }];
const facts: GuideFacts = {
  scale,
  hasCatchup: true,
  hasRestart: true,
  getChannelById: () => channelsFromJson({ channels })[0],
};

it.each([
  { when: 'while it is on', afterMinutes: 30 },
  { when: 'until the window of its channel closes', afterMinutes: 89 },
  { when: 'until a window of its own closes', event: { catchUpAvailableWindow: 120 }, afterMinutes: 119, notAt: 121 },
  { when: 'not while it is on, if it says so', event: { restartDisabled: true }, afterMinutes: 61, notAt: 30 },
  { when: 'only while it is on, without catch-up', more: { hasCatchup: false }, afterMinutes: 59, notAt: 61 },
  { when: 'only later, without restart', more: { hasRestart: false }, afterMinutes: 61, notAt: 59 },
])('a programme can be watched from its start $when', ({ event, more, afterMinutes, notAt = 91 }) => {
  const [read] = eventsFromJson([{ ...programme, ...event }], { ...facts, ...more });
  const isPlayable = (minutes: number) => {
    bindFakeModelContext({ nowMs: () => startDateTime + minutes * MINUTE_MS });
    return read?.hasTstv;
  };
  expect([isPlayable(afterMinutes), isPlayable(notAt)]).toEqual([true, false]);
});

it('one bad programme loses no other, and what nobody has rated has no rating', () => {
  const events = eventsFromJson(
    [{ id: 'x' }, { ...programme, rating: 'b' }, { ...programme, rating: UNRATED, startDateTime: startDateTime - 1 }],
    facts,
  );
  expect(events.map((event) => [event.hasRatings(), event.customProperties.isNetworkRecordingAllowed])).toEqual([
    [false, true],
    [true, true],
  ]);
});
