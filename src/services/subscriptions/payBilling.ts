import { boProxy } from '../../backoffice/core/boProxy';
import { AppRoutes } from '../../core/AppRoutes';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { getAmountToPay } from '../../model/commerce/billingPayments';
import { AdyenBillingPaymentConfirmationRequiredError } from '../../model/commerce/gateways/adyenErrors';
import { mapPaymentMethodTypeToAdyen } from '../../model/commerce/gateways/adyenMappings';
import type { AdyenPaymentMethodFilter } from '../../model/commerce/gateways/adyenTypes';
import { AdyenCardBrand, AdyenPaymentResultCode } from '../../model/commerce/gateways/adyenTypes';
import { PaymentStatus } from '../../model/commerce/orderTypes';
import { PaymentError } from '../../model/commerce/PaymentError';
import { YunoPaymentAction } from '../../model/commerce/PaymentObject';
import type { ProviderData } from '../../model/commerce/paymentTypes';
import { PaymentMethodType, PaymentSystem } from '../../model/commerce/paymentTypes';
import type { BillingPayment, SubscriptionPayment } from '../../model/commerce/subscriptionPayments';
import { createPaymentReturnUrl } from '../payment/checkoutReturn';
import type { PaymentTask } from '../payment/PaymentTask';
import { CHARGED_MS } from './activationWait';

/** Only some providers take the money for a bill that waits. */
export function canPayForBilling(): boolean {
  return Boolean(mw.payment.paymentMethod?.paysBills);
}

/** For the form of the current method. */
export function createBillingTask(
  payment: SubscriptionPayment,
  onSuccess: (billing: BillingPayment) => void,
  onFailure: (error: unknown) => void,
): PaymentTask {
  const { id: paymentId } = payment;
  let billing: BillingPayment | undefined;
  const task = {
    amount: getAmountToPay(payment),
    async finish() {
      if (!billing) return onFailure(new MWError(MWErrorType.UnknownError, 'Billing payment not created'));
      // The bank may have asked the viewer since, and the money comes a moment later.
      await delay(CHARGED_MS);
      const { payment: before } = billing;
      const paid = await boProxy.bo.getSubscriptionPayment(before.id).catch(() => before);
      onSuccess({ ...billing, payment: paid });
    },
    abandon: onFailure,
  };
  switch (mw.payment.paymentSystem) {
    case PaymentSystem.Adyen:
      return {
        ...task,
        allowed: getAllowedMeans(payment),
        async pay(entered) {
          billing = await payByAdyen(payment, entered);
          const { paymentProviderResponse: response, bankSlipInfo } = billing;
          // The result shows the slip, so that the form has nothing left to do.
          if (bankSlipInfo) return { adyen: { response: { resultCode: AdyenPaymentResultCode.Authorised } } };
          if (!response) throw new MWError(MWErrorType.BOBadResponse, 'Missing Adyen response in billing payment');
          return { adyen: { response } };
        },
        confirm: (details) => mw.payment.confirmAdyenPayment({ ...details, orderId: billing?.payment.orderId ?? '' }),
      };
    case PaymentSystem.Yuno:
      return {
        ...task,
        open: () => startYunoCheckout(paymentId),
        async pay(externalData) {
          billing = await boProxy.bo.payForSubscriptionBilling({ paymentId, externalData });
          if (billing.payment.status === PaymentStatus.Error) throw refusedBill(billing.payment);
          return { yuno: { action: YunoPaymentAction.ContinuePayment } };
        },
      };
    case PaymentSystem.Stripe:
    case PaymentSystem.Hyp:
    case PaymentSystem.SpinPro:
    case undefined:
      throw notSupported('Paying that bill by hand');
  }
}

export function refusedBill(payment: SubscriptionPayment): PaymentError {
  return new PaymentError(payment.message || 'Billing payment error', payment);
}

/** The bank may still ask the viewer, and the bill is known by then. */
async function payByAdyen({ id, orderId }: SubscriptionPayment, entered?: ProviderData): Promise<BillingPayment> {
  const params = { orderId, checkoutPaymentId: id };
  const returnUrl = await createPaymentReturnUrl(AppRoutes.SettingsSubscriptions, params);
  try {
    return await boProxy.bo.payForSubscriptionBilling({ paymentId: id, externalData: { ...entered, returnUrl } });
  } catch (error) {
    if (error instanceof AdyenBillingPaymentConfirmationRequiredError) return error.payment;
    throw error;
  }
}

async function startYunoCheckout(paymentId: string): Promise<string> {
  const { yunoPaymentService } = boProxy.bo;
  if (!yunoPaymentService) throw notSupported('An embedded checkout');
  const returnUrl = await createPaymentReturnUrl(AppRoutes.SettingsSubscriptions, { checkoutPaymentId: paymentId });
  return yunoPaymentService.startCheckoutSession(paymentId, returnUrl);
}

/** The bill is paid by the same means as the subscription. */
function getAllowedMeans({ userSubscription }: SubscriptionPayment): AdyenPaymentMethodFilter | undefined {
  const { customerPaymentMethod } = userSubscription;
  if (!customerPaymentMethod) return undefined;
  const { type } = customerPaymentMethod;
  if (type === PaymentMethodType.Maestro) return { cardBrand: AdyenCardBrand.Maestro };
  const adyenType = mapPaymentMethodTypeToAdyen(type);
  return { paymentMethodTypes: adyenType ? [adyenType] : [] };
}
