import { forwardTo } from '../../../core/forwardTo';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../PellagonAdapter';
import { loadShop } from '../shop/loadShop';

/** It sells single titles, on the bill that the operator sends. */
type LeftOut = 'getOrderList' | 'getProductById' | 'getProductContents' | 'getProducts' | 'unsubscribe';

export const shopOperations: Operations<PurchaseOperations, LeftOut> = {
  ...forwardTo(loadShop, 'purchase', 'getPaymentMethods'),

  async *getOwned({ pageSize }) {
    return yield* createAsyncIteratorFromArray(await (await loadShop()).getOwned(this), pageSize);
  },
};
