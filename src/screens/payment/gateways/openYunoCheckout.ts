import { loadScript } from '@yuno-payments/sdk-web';
import { getUserDomain } from '../../../backoffice/core/session';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import { YunoPaymentMethodType } from '../../../model/commerce/gateways/yunoTypes';
import type { ProviderData } from '../../../model/commerce/paymentTypes';
import type { PaymentTask } from '../../../services/payment/PaymentTask';

/** Those of ours that the provider speaks. */
const LANGUAGES = ['de', 'en', 'es', 'fr', 'it', 'nl', 'pt', 'ru'] as const;

const { Card, Pix, Boleto } = YunoPaymentMethodType;

/** Those that this client can go on with. */
const TYPES = [Card, Pix, Boleto];

const LOAD_TIMEOUT_MS = 30 * SECOND_MS;

interface CheckoutListener {
  /** There is something to send. */
  onChosen(): void;
  /** The provider has what the viewer has entered, and goes on if the answer is yes. */
  onEntered(entered: ProviderData): Promise<boolean>;
  onSuccess(): void;
  onFailure(error: unknown): void;
}

/** Draws the provider's form in the element that the selector finds. Answers how to send it. */
export async function openYunoCheckout(
  elementSelector: string,
  { open, allowedTypes = TYPES }: Pick<PaymentTask, 'open' | 'allowedTypes'>,
  listener: CheckoutListener,
): Promise<() => void> {
  const [{ publicApiKey }, checkoutSession, provider] = await Promise.all([
    mw.payment.getYunoConfiguration(),
    open?.() ?? '',
    loadProvider(),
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
    showOnlyThesePaymentMethods: [...allowedTypes],
    yunoPaymentMethodSelected: listener.onChosen,
    yunoCreatePayment(_, token) {
      // Pressed twice.
      if (isEntered) return;
      isEntered = true;
      listener.onEntered({ ...token, yunoPaymentMethodType: token.type }).then(
        (goesOn) => {
          // A code stands on the provider's own page of the payment.
          const showPaymentStatus = token.type !== Card;
          if (goesOn) yuno.continuePayment({ showPaymentStatus }).catch(listener.onFailure);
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
  const [onlyType = Card, ...others] = allowedTypes;
  if (others.length > 0) {
    await yuno.mountCheckout();
  } else {
    await yuno.mountCheckoutLite({ paymentMethodType: onlyType });
    listener.onChosen();
  }
  return () => void yuno.startPayment().catch(listener.onFailure);
}

/** The provider's own loader leaves a script that has failed in the page, and would then wait for it for ever. */
async function loadProvider() {
  const provider = await waitAtMost(LOAD_TIMEOUT_MS, loadScript()).catch(() => undefined);
  if (provider) return provider;
  document.getElementById('yuno-script')?.remove();
  throw new MWError(MWErrorType.NetworkRequestFailed, 'The library of the payment provider could not be loaded');
}
