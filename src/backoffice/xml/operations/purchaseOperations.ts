import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import { loadCommerce } from '../commerce/loadCommerce';
import type { Operations } from '../QuorinAdapter';

/** All on the bill that the operator sends. Cards and vouchers are unknown here. */
export const purchaseOperations: Operations<PurchaseOperations & Pick<MediaOperations, 'getOwned'>> = {
  async getPaymentMethods() {
    return (await loadCommerce()).getPaymentMethods();
  },

  async getProducts(query) {
    return (await loadCommerce()).getProducts(this, query);
  },

  async getProductById(id) {
    return (await loadCommerce()).getProductById(this, id);
  },

  async getOrderList(query) {
    return (await loadCommerce()).getOrderList(this, query);
  },

  async purchase(...purchase) {
    return (await loadCommerce()).purchase(this, ...purchase);
  },

  async unsubscribe(...subscription) {
    return (await loadCommerce()).unsubscribe(this, ...subscription);
  },

  async *getOwned({ pageSize, source }) {
    const titles = await (await loadCommerce()).getOwned(this, source);
    return yield* createAsyncIteratorFromArray(titles, pageSize);
  },
};
