import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { ApplicationStore, ApplicationStoreEvents, StoreRecord } from '../../platform/applicationStore';
import { offerOf, planOf, userSubscriptionOf } from '../../testing/commerceRecords';
import { failure } from '../../testing/failure';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { ExternalSubscriptions } from './ExternalSubscriptions';

const PURCHASE = { productId: 'store.plus', purchaseToken: 'token', transactionDate: 1 };
const PRODUCT = { productId: 'store.plus', price: 3 };

class ScriptedStore extends EventEmitter<ApplicationStoreEvents> implements ApplicationStore {
  purchases: StoreRecord[] = [];
  initialize = async () => {};
  resume = async () => {};
  terminate = async () => {};
  getProducts = async () => [PRODUCT];
  requestSubscription = async () => this.notify('purchased', PURCHASE);
  getPurchases = async () => this.purchases;
}

async function open() {
  const store = new ScriptedStore();
  const linkExternalSubscription = vi.fn(async () => userSubscriptionOf());
  bindFakeAdapters({
    externalSubscriptionsService: {
      getExternalSubscriptionIds: async () => [],
      createSubscriptionMetadata: async ({ price }) => ({ billingPeriod: 'P1Y', offers: [offerOf(Number(price))] }),
      linkExternalSubscription,
    },
  });
  const external = new ExternalSubscriptions(store);
  await external.initialize();
  return { store, external, linkExternalSubscription };
}

it('what the store sells has the store’s offers, and all else its own', async () => {
  const { external } = await open();
  const plans = [planOf('plus', [], { externalId: 'store.plus' }), planOf('basic', [offerOf(5)])];
  await external.updateProductsMetadata(plans);
  expect(plans).toMatchObject([
    { billingPeriod: 'P1Y', offers: [{ price: 3 }] },
    { billingPeriod: 'P1M', offers: [{ price: 5 }] },
  ]);
});

it('a purchase is linked to the account before it is told, and a failure of that is told too', async () => {
  const { external, linkExternalSubscription } = await open();
  const plan = { productId: 'store.plus' };
  const request = external.requestSubscription(plan);
  await expect(external.requestSubscription(plan)).rejects.toMatchObject(failure('ActionAborted'));
  expect(await request).toMatchObject({ id: 'held' });
  expect(linkExternalSubscription).toHaveBeenCalledWith(expect.objectContaining({ purchaseToken: 'token' }));
  const isTaken = new MWError(MWErrorType.ExternalSubscriptionAlreadyLinked);
  linkExternalSubscription.mockRejectedValueOnce(isTaken);
  await expect(external.requestSubscription(plan)).rejects.toBe(isTaken);
});

it('a purchase is restored where the store has one', async () => {
  const { store, external } = await open();
  expect(await external.restoreExternalSubscription()).toBeUndefined();
  store.purchases.push(PURCHASE);
  expect(await external.restoreExternalSubscription()).toMatchObject({ id: 'held' });
});
