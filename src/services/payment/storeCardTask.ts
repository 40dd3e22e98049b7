import { boProxy } from '../../backoffice/core/boProxy';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { CustomerPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';
import { YunoPaymentMethodType } from '../../model/commerce/gateways/yunoTypes';
import { YunoPaymentAction } from '../../model/commerce/PaymentObject';
import { getPaymentReturnUrl } from './checkoutReturn';
import type { PaymentTask } from './PaymentTask';

/** Stores a card in Yuno's form. Nothing is charged. */
export function createStoreCardTask(
  onSuccess: (card: CustomerPaymentMethod) => void,
  onFailure: (error: unknown) => void,
): PaymentTask {
  let stored: CustomerPaymentMethod | undefined;
  return {
    amount: { amount: 0, currency: '' },
    allowedTypes: [YunoPaymentMethodType.Card],
    async open() {
      const { yunoPaymentService } = boProxy.bo;
      if (!yunoPaymentService) throw notSupported('Storing a card without a purchase');
      return yunoPaymentService.startAddPaymentMethodSession(getPaymentReturnUrl());
    },
    async pay(entered = {}) {
      stored = await mw.payment.addYunoCard(entered);
      return { yuno: { action: YunoPaymentAction.ContinuePayment } };
    },
    finish() {
      if (stored) onSuccess(stored);
      else onFailure(new MWError(MWErrorType.UnknownError, 'Customer payment method not created'));
    },
    abandon: onFailure,
  };
}
