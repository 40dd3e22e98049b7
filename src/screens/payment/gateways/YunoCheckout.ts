import { loadScript } from '@yuno-payments/sdk-web';
import { getUserDomain } from '../../../backoffice/core/session';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { ProviderData } from '../../../model/commerce/paymentTypes';

/** Those of ours that the provider speaks. */
const LANGUAGES = ['de', 'en', 'es', 'fr', 'it', 'nl', 'pt', 'ru'] as const;

interface CheckoutListener {
  /** The provider has what the viewer has entered, and goes on if the answer is yes. */
  onEntered(entered: ProviderData): Promise<boolean>;
  onSuccess(): void;
  onFailure(error: unknown): void;
}

/** Draws the provider's form in the element that the selector finds. Answers how to send it. */
export async function openYunoCheckout(
  elementSelector: string,
  openSession: () => Promise<string>,
  listener: CheckoutListener,
): Promise<() => void> {
  const [{ publicApiKey }, checkoutSession, provider] = await Promise.all([
    mw.payment.getYunoConfiguration(),
    openSession(),
    loadScript(),
  ]);
  const yuno = await provider.initialize(textOf(publicApiKey) ?? '');
  const fail = (type: MWErrorType, message: string) => listener.onFailure(new MWError(type, message));
  let isEntered = false;
  await yuno.startCheckout({
    checkoutSession,
    elementSelector,
    renderMode: { type: 'element', elementSelector },
    countryCode: getUserDomain() ?? '',
    language: LANGUAGES.find((language) => language === mw.language.uiLanguage) ?? 'en',
    showPayButton: false,
    showPaymentStatus: false,
    yunoCreatePayment(_, token) {
      // Pressed twice.
      if (isEntered) return;
      isEntered = true;
      listener.onEntered({ ...token, yunoPaymentMethodType: token.type }).then(
        (goesOn) => {
          if (goesOn) yuno.continuePayment({ showPaymentStatus: false }).catch(listener.onFailure);
          else listener.onSuccess();
        },
        (error: unknown) => {
          listener.onFailure(error);
          void yuno.notifyError();
        },
      );
    },
    yunoPaymentResult: (status) =>
      status === 'FAIL' || status === 'REJECT'
        ? fail(MWErrorType.PaymentError, 'The provider refused the card')
        : listener.onSuccess(),
    yunoError: (message) => fail(MWErrorType.UnknownError, message),
  });
  await yuno.mountCheckoutLite({ paymentMethodType: 'CARD' });
  return () => void yuno.startPayment().catch(listener.onFailure);
}
