import { createAsyncIteratorFromArray } from '../../../core/pages';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../PellagonAdapter';
import { loadShop } from '../shop/loadShop';

/** Single titles, on the bill that the operator sends. */
export const shopOperations: Operations<PurchaseOperations & Pick<MediaOperations, 'getOwned'>> = {
  getPaymentMethods: async () => [getPaymentMethod(PaymentMethodId.Billing)],

  async purchase(...purchase) {
    return (await loadShop()).purchase(this, ...purchase);
  },

  async *getOwned({ pageSize }) {
    return yield* createAsyncIteratorFromArray(await (await loadShop()).getOwned(this), pageSize);
  },
};
