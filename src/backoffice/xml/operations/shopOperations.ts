/*
 * Forwards the purchase operations by name to what `loadShop` gives. Only `getOwned` is written
 * out, because it has to turn a complete list into pages.
 */
import { forwardTo } from '../../../core/forwardTo';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../QuorinAdapter';
import { loadShop } from '../shop/loadShop';

/** All on the bill that the operator sends. */
export const shopOperations: Operations<PurchaseOperations> = {
  ...forwardTo(
    loadShop,
    'getPaymentMethods',
    'getProducts',
    'getProductById',
    'getProductContents',
    'purchase',
    'unsubscribe',
    'getOrderList',
  ),

  async *getOwned({ pageSize, source }) {
    // The shop isn't told the `pageSize`: it serves only to divide the list once that is complete.
    const titles = await (await loadShop()).getOwned(this, source);
    return yield* createAsyncIteratorFromArray(titles, pageSize);
  },
};
