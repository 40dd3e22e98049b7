/*
 * Buys and gives up products through the Product actions and checks by later queries what the
 * household is entitled to. Nothing is read from the shop directly: channels, a film and a match
 * each show their state through their products. Time passes only where a test moves the clock, so
 * the periods can be followed to the day.
 */
import { expect, it } from 'vitest';
import type { Question } from '../../../src/backoffice/xml/QuorinRequest';
import { ofCustomer } from '../../../src/backoffice/xml/queries/askers';
import {
  createActionQuery,
  createResourceQuery,
  createRootRelationQuery,
} from '../../../src/backoffice/xml/transport/documents';
import { DAY_MS } from '../../catalogue/time';
import { openXmlBackOffice } from '../../testing/xmlBackOffice';

/**
 * The offer ids in these tests are the product's id with -0 behind it, as 125-0 for product 125.
 * What comes back of the product is asked for by ChannelCount.
 */
const act =
  (actionName: string, resourceId: string, args = {}): Question =>
  (facts) =>
    createActionQuery(facts, {
      actionName,
      resourceType: 'Product',
      resourceId,
      args,
      options: { props: 'ChannelCount' },
    });

it('sells a package once, which opens its channels until the month after it was given up', async () => {
  const { ask, clock } = await openXmlBackOffice({ paymentMethods: ['billing'] });
  // The inner filter keeps the products the household is entitled to, and Products>0 then keeps
  // the channels that have one left. So the same question is empty before the purchase and finds
  // the channel after it.
  const gold: Question = (facts) =>
    createRootRelationQuery(facts, {
      ...ofCustomer(facts),
      relationName: 'Channels',
      query: { filter: 'Name^gold&&Products>0', Products: { filter: 'EntitlementState=="Entitled"' } },
    });
  expect(await ask(gold)).toEqual({ Channels: {} });
  expect(await ask(act('Purchase', '125', { OfferId: '125-0' }))).toEqual({ Product: { id: '125', ChannelCount: 2 } });
  expect(await ask(gold)).toMatchObject({ Channels: { Channel: { id: 'channel-52' } } });
  // The second purchase is the same as the first, so what refuses it is that the household has the
  // package by now.
  const again = ask(act('Purchase', '125', { OfferId: '125-0' }));
  await expect(again).rejects.toMatchObject({ errorCode: 'EEntitlement.InvalidEntitlementState' });

  // On day 31 the second period of 30 days is running, so giving up the package now lets it end on
  // day 60.
  clock.timeMs += 31 * DAY_MS;
  await ask(act('Unsubscribe', '125'));
  await expect(ask(act('Unsubscribe', '125'))).rejects.toThrow('There is already pending unsubscription');
  // Day 59, one day before the end: the channel is still open.
  clock.timeMs += 28 * DAY_MS;
  expect(await ask(gold)).toMatchObject({ Channels: { Channel: { id: 'channel-52' } } });
  // Day 61, one day past the end: the channel is closed.
  clock.timeMs += 2 * DAY_MS;
  expect(await ask(gold)).toEqual({ Channels: {} });
});

it('sells a film and a match, but nothing above the spending limit', async () => {
  const { ask, catalogue, clock } = await openXmlBackOffice({ paymentMethods: ['billing'] });
  // The offer exists, so this gets as far as the comparison with the limit and is refused there,
  // not as something that isn't for sale.
  const dear = ask(act('Purchase', '102', { OfferId: '102-0' }));
  await expect(dear).rejects.toMatchObject({ errorCode: 'ECustomer.ExpenditureExceeded' });

  await ask(act('Purchase', '101', { OfferId: '101-0' }));
  // The entitlement belongs to the content of the title, and the product under it tells the price
  // that was paid and that the rental will end.
  const film: Question = (facts) =>
    createResourceQuery(facts, {
      ...ofCustomer(facts),
      ...{ resourceType: 'Title', resourceId: 'film-to-rent' },
      query: {
        Contents: { props: 'EntitlementState', Products: { props: 'IsRentalPeriodIndefinite,PurchasedPrice' } },
      },
    });
  expect(await ask(film)).toMatchObject({
    Title: {
      Contents: {
        Content: {
          EntitlementState: 'Entitled',
          Products: { Product: { id: '101', IsRentalPeriodIndefinite: false, PurchasedPrice: 3.99 } },
        },
      },
    },
  });

  // Events between one and two days from now, so that the match still lies ahead when it is
  // bought.
  const [match] = catalogue.specialChannels
    .filter(({ isPayPerView }) => isPayPerView)
    .flatMap((channel) => catalogue.guide.getEvents(channel, clock.timeMs + DAY_MS, clock.timeMs + 2 * DAY_MS));
  // Asked twice: first to learn which product sells this match, then to see that buying it has
  // changed the state.
  const products: Question = (facts) =>
    createResourceQuery(facts, {
      ...ofCustomer(facts),
      ...{ resourceType: 'Event', resourceId: match?.uid ?? '' },
      query: { Products: { props: 'IsPpv,EntitlementState' } },
    });
  const { Event } = await ask(products);
  // The product is known from the answer alone, so its offer has to be derived from the id found
  // here.
  const { id } = (Event as { Products: { Product: { id: string } } }).Products.Product;
  await ask(act('Purchase', id, { OfferId: `${id}-0` }));
  expect(await ask(products)).toMatchObject({
    Event: { Products: { Product: { id, IsPpv: true, EntitlementState: 'Entitled' } } },
  });
});
