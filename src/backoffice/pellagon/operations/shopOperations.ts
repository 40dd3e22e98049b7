import { forwardTo } from '../../../core/forwardTo';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../PellagonAdapter';
import { loadShop } from '../shop/loadShop';

/** It sells single titles, on the bill that the operator sends. */
type LeftOut = 'getOrderList' | 'getProductById' | 'getProductContents' | 'getProducts' | 'unsubscribe';

export const shopOperations: Operations<PurchaseOperations, LeftOut> = {
  ...forwardTo(loadShop, 'purchase'),

  getPaymentMethods: async () => [getPaymentMethod(PaymentMethodId.Billing)],

  async *getOwned({ pageSize }) {
    return yield* createAsyncIteratorFromArray(await (await loadShop()).getOwned(this), pageSize);
  },
};
