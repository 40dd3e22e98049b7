import { laterCode } from '../../../core/loadCode';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import type { PurchaseOperations } from '../../core/adapter/PurchaseOperations';
import type { Operations } from '../PellagonAdapter';

const loadPurchases = laterCode(() => import('../account/purchases'));

/** Single titles, on the bill that the operator sends. */
export const purchaseOperations: Operations<PurchaseOperations & Pick<MediaOperations, 'getOwned'>> = {
  getPaymentMethods: async () => [getPaymentMethod(PaymentMethodId.Billing)],

  async purchase(...purchase) {
    return (await loadPurchases()).purchase(this, ...purchase);
  },

  async *getOwned({ pageSize }) {
    return yield* createAsyncIteratorFromArray(await (await loadPurchases()).getOwned(this), pageSize);
  },
};
