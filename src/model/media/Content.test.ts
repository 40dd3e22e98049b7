import { beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { allowUntil, recordingOf } from '../../testing/mediaRecords';
import { ChannelObject } from './ChannelObject';
import type { Content } from './Content';
import { ContentObject, ExternalContentObject } from './ContentObject';
import { ContentTransactionType, EntitlementState, ProductType, TransactionType } from './mediaTypes';
import { EntitledProductObject } from './Product';
import { ProductObject } from './ProductObject';
import * as productBased from './productBased/ContentObject';
import { TitleObject } from './TitleObject';

const device = vi.hoisted(() => ({ isTizen: false, isWebOS: false }));
vi.mock('../../platform/flags', () => device);

const { Bought, Rented } = ContentTransactionType;

const product = (fields: Partial<ProductObject> = {}, id = 'product') => Object.assign(new ProductObject(id), fields);
const held = (fields: Partial<ProductObject>) => product({ entitlementState: EntitlementState.Entitled, ...fields });
const heldAs = (type: ContentTransactionType, endMs = 900) =>
  allowUntil(endMs, new ContentObject('', [], undefined, type));
const paidBy = (...products: ProductObject[]) => allowUntil(900, new productBased.ContentObject('', products));
const heldBy = (...products: ProductObject[]) => Object.assign(paidBy(...products), { entitlementEnd: new Date(900) });

beforeEach(() => bindFakeModelContext({ nowMs: () => 500 }));

it.each<[Partial<Content>, boolean]>([
  [{}, true],
  [{ entitlementState: EntitlementState.EntitlementInProgress }, false],
  [{ entitlementEnd: new Date(500) }, false],
  [{ firstAvailability: new Date(500) }, false],
  [{ lastAvailability: new Date(499) }, false],
  [{ lastAvailability: undefined }, false],
])('a content with %j is allowed at 500: %s', (fields, isAllowed) => {
  expect(Object.assign(heldAs(Bought), fields).isAllowed()).toBe(isAllowed);
});

it.each([
  [{ isTizen: true, isWebOS: false }, false],
  [{ isTizen: false, isWebOS: true }, false],
  [{ isTizen: false, isWebOS: false }, true],
])('on %j an outside link is allowed: %s', (flags, isAllowed) => {
  Object.assign(device, flags);
  const link = { url: 'other://film', provider: 'Other' };
  const contents = [new ExternalContentObject(link, ''), new productBased.ExternalContentObject(link, '')];
  expect(contents.map((content) => allowUntil(900, content).isAllowed())).toEqual([isAllowed, isAllowed]);
  expect(heldAs(Bought).isAllowed()).toBe(true);
});

const rental = held({ type: ProductType.TransactionRent, isAvailableToRent: true });

it.each([
  ['a bought content', heldAs(Bought), true, false, undefined],
  ['a rented one', heldAs(Rented), false, true, 900],
  ['one whose rental is over', heldAs(Rented, 400), false, false, undefined],
  ['one with a rented product', heldBy(rental, product({ isAvailableToBuy: true })), false, true, 900],
  ['one whose rental has only been paid', paidBy(rental), false, true, undefined],
  ['one that is bought as well', heldBy(rental, held({ isAvailableToBuy: true })), true, true, undefined],
  [
    'one of a subscription',
    heldBy(held({ type: ProductType.Subscription, isAvailableToRent: true })),
    false,
    false,
    undefined,
  ],
  ['one that is free as well', heldBy(rental, product({ type: ProductType.Free })), false, true, undefined],
])('tells how the viewer holds %s', (_, content, ...answers) => {
  expect([content.isBought(), content.isRented(), content.rentalEnd()?.getTime()]).toEqual(answers);
});

it('a title plays its first allowed content, and is rented until the last rental ends', () => {
  const contents = [heldAs(Rented, 400), heldAs(Rented, 700), heldAs(Rented, 800), heldAs(Bought, 900)];
  const title = Object.assign(new TitleObject(), { contents });
  expect(title.getPlayable()).toBe(contents[1]);
  expect(title.rentalEnd()).toEqual(new Date(800));
});

it('only a protected recording outlives its content, and only while entitled', () => {
  const contents = [new ContentObject('not entitled'), heldAs(Bought, 400)];
  expect(recordingOf({ contents }).getPlayable()).toBeUndefined();
  expect(recordingOf({ contents, isDeleteProtected: true }).getPlayable()).toBe(contents[1]);
});

it('a product asks the catalogue for what it does not know itself', () => {
  const products = new Map([['owned', new EntitledProductObject(product({ type: ProductType.Subscription }))]]);
  bindFakeModelContext({ catalog: { entitledProducts: { products } } });
  const refused = product({ entitlementState: EntitlementState.NotEntitled }, 'owned');
  expect([product({}, 'owned'), product(), refused].map((each) => each.isAllowed())).toEqual([true, false, false]);
  expect(product({}, 'owned').transactionType).toBe(TransactionType.SVOD);
  expect(product({ type: ProductType.TransactionBuy }, 'owned').transactionType).toBe(TransactionType.EST);
  for (const unclear of [product(), product({ type: ProductType.Transaction }, 'owned')]) {
    expect(() => unclear.transactionType).toThrow(expect.objectContaining({ type: MWErrorType.NotSupported }));
  }
});

it('a product without dates grants its contents but cannot be bought', () => {
  expect(product()).toMatchObject({ isInRelationWindow: true, isInBuyWindow: false });
  expect(product({ availabilityStart: new Date(0), availabilityEnd: new Date(500) }).isInBuyWindow).toBe(true);
});

it.each([
  { when: 'without ranges', ppvRanges: [], isAllowed: false },
  { when: 'after a bought range', ppvRanges: [{ end: new Date(499), product: rental }], isAllowed: false },
  { when: 'in a range on sale', ppvRanges: [{ end: new Date(600), product: product() }], isAllowed: false },
  { when: 'in a bought range', ppvRanges: [{ end: new Date(600), product: rental }], isAllowed: true },
])('a pay-per-view channel $when is allowed: $isAllowed', ({ ppvRanges, isAllowed }) => {
  const channel = new ChannelObject('one', 'One', '', 1);
  channel.isPPV = true;
  channel.ppvRanges = ppvRanges.map((range) => ({ start: new Date(0), ...range }));
  expect(channel.isAllowed()).toBe(isAllowed);
});
