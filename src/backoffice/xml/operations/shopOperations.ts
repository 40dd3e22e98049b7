import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../QuorinAdapter';
import { loadShop } from '../shop/loadShop';

/** All on the bill that the operator sends. Cards and vouchers are unknown here. */
export const shopOperations: Operations<PurchaseOperations & Pick<MediaOperations, 'getOwned'>> = {
  async getPaymentMethods() {
    return (await loadShop()).getPaymentMethods();
  },

  async getProducts(query) {
    return (await loadShop()).getProducts(this, query);
  },

  async getProductById(id) {
    return (await loadShop()).getProductById(this, id);
  },

  async getOrderList(query) {
    return (await loadShop()).getOrderList(this, query);
  },

  async purchase(...purchase) {
    return (await loadShop()).purchase(this, ...purchase);
  },

  async unsubscribe(...subscription) {
    return (await loadShop()).unsubscribe(this, ...subscription);
  },

  async *getOwned({ pageSize, source }) {
    const titles = await (await loadShop()).getOwned(this, source);
    return yield* createAsyncIteratorFromArray(titles, pageSize);
  },
};
