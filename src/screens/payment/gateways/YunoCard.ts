import { loadScript } from '@yuno-payments/sdk-web';
import { boProxy } from '../../../backoffice/core/boProxy';
import { getUserDomain } from '../../../backoffice/core/session';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { ProviderData } from '../../../model/commerce/paymentTypes';
import { getPaymentReturnUrl } from '../../../services/payment/checkoutReturn';

interface YunoCardListener {
  /** The provider has the card, and goes on once the back office has stored it. */
  onEntered(card: ProviderData): Promise<void>;
  onSuccess(): void;
  onFailure(error: unknown): void;
}

/** Draws the provider's form for a new card in the element that the selector finds. Answers how to send it. */
export async function openYunoCard(elementSelector: string, listener: YunoCardListener): Promise<() => void> {
  const { yunoPaymentService } = boProxy.bo;
  if (!yunoPaymentService) throw notSupported('Storing a card without a purchase');
  const [{ publicApiKey }, checkoutSession, provider] = await Promise.all([
    mw.payment.getYunoConfiguration(),
    yunoPaymentService.startAddPaymentMethodSession(getPaymentReturnUrl()),
    loadScript(),
  ]);
  const yuno = await provider.initialize(textOf(publicApiKey) ?? '');
  const fail = (message: string) => listener.onFailure(new MWError(MWErrorType.PaymentError, message));
  await yuno.startCheckout({
    checkoutSession,
    elementSelector,
    renderMode: { type: 'element', elementSelector },
    countryCode: getUserDomain() ?? '',
    // It speaks no Hebrew.
    language: 'en',
    showPayButton: false,
    showPaymentStatus: false,
    yunoCreatePayment: (_, card) =>
      void listener.onEntered({ ...card }).then(
        () => yuno.continuePayment({ showPaymentStatus: false }).catch(listener.onFailure),
        (error: unknown) => {
          void yuno.notifyError();
          listener.onFailure(error);
        },
      ),
    yunoPaymentResult: (status) =>
      status === 'FAIL' || status === 'REJECT' ? fail('The provider refused the card') : listener.onSuccess(),
    yunoError: (message) => fail(message),
  });
  await yuno.mountCheckoutLite({ paymentMethodType: 'CARD' });
  return () => void yuno.startPayment().catch(listener.onFailure);
}
