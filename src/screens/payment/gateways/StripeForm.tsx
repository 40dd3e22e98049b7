import { useEffect, useRef, useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getStripeErrorMessage } from '../../../i18n/wording/paymentErrors';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { StripeErrorType } from '../../../model/commerce/gateways/stripeTypes';
import { RejectedPaymentError, UnexpectedPaymentError } from '../../../model/commerce/PaymentError';
import type { PaymentObject } from '../../../model/commerce/PaymentObject';
import { isBigScreen, isDesktopBrowser } from '../../../platform/flags';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getFontStyle } from '../../../ui/foundation/text/textStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { FaultText } from '../../../ui/frame/form/fields/FaultText';
import type { PaymentFormProps } from './PaymentForm';
import type { ProviderFieldsHandle } from './ProviderFields';
import { ProviderFields } from './ProviderFields';
import { StripeCard } from './StripeCard';

/** After these it isn't known whether the provider has the money. */
const DOUBTFUL: readonly string[] = [StripeErrorType.ApiConnectionError, StripeErrorType.ApiError];

const colorsUpdater = new LaterStylesUpdater(({ input }) => ({
  color: input.text.unfocused,
  placeholder: input.placeholder.unfocused,
  invalid: input.background.error,
}));

export function StripeForm(props: PaymentFormProps) {
  const { onReady, onValidityChange, startPayment, onSuccess, onFailure } = props;
  const { t } = useTranslation();
  const colors = useStyles(colorsUpdater);
  const fields = useRef<ProviderFieldsHandle>(null);
  const card = useRef<StripeCard>(null);
  const isComplete = useRef(false);
  /** The viewer may press before the provider's field is ready. A desktop has keys to type with at once. */
  const isEntered = useRef(isDesktopBrowser);
  const [error, setError] = useState<StripeError>();

  const enter = () => {
    isEntered.current = true;
    card.current?.focus();
  };
  const leave = () => {
    card.current?.blur();
    fields.current?.leave();
  };
  const confirm = useFunction(async () => {
    const { current } = card;
    if (!current) return;
    setError(undefined);
    current.setDisabled(true);
    try {
      onSuccess(await pay(current, startPayment));
    } catch (failure) {
      if (failure instanceof RejectedPaymentError) {
        current.setDisabled(false);
        if (failure.underlyingError instanceof StripeError) setError(failure.underlyingError);
      }
      onFailure(failure);
    }
  });
  const listener = {
    onReady: useFunction(() => {
      onReady({ confirm: () => void confirm() });
      if (isEntered.current) card.current?.focus();
    }),
    onChange: useFunction((isNowComplete: boolean, invalid: StripeError | undefined) => {
      setError(invalid);
      onValidityChange(isNowComplete);
      // A remote control has no key that leads out of the frame.
      if (isBigScreen && isNowComplete && !isComplete.current) leave();
      isComplete.current = isNowComplete;
    }),
    onEscape: leave,
  };
  const open = useFunction(async () => {
    const { fontSize, fontFamily = '' } = getFontStyle(TextType.Input);
    const look = { ...colors, fontSize: `${fontSize}px`, fontFamily, language: mw.language.uiLanguage };
    return StripeCard.open(await mw.payment.getStripePublicKey(), look, listener);
  });
  const fail = useFunction(onFailure);

  useEffect(() => {
    let isGone = false;
    open().then(
      (opened) => {
        const place = fields.current?.place;
        if (isGone || !place) return;
        card.current = opened;
        opened.mount(place);
      },
      (reason: unknown) => isGone || fail(reason),
    );
    return () => {
      isGone = true;
      card.current?.destroy();
    };
  }, [open, fail]);

  return (
    <>
      <ProviderFields ref={fields} onEnter={enter} />
      <FaultText dataKey="payment" text={error && getStripeErrorMessage(t, error)} />
    </>
  );
}

async function pay(card: StripeCard, startPayment: () => Promise<PaymentObject>): Promise<PaymentObject> {
  const payment = await startPayment();
  const clientSecret = payment.customProperties.stripe?.clientSecret;
  if (!clientSecret) throw new UnexpectedPaymentError("Payment object doesn't contain Stripe properties", payment);
  try {
    await card.pay(clientSecret);
    return payment;
  } catch (error) {
    if (error instanceof StripeError && !DOUBTFUL.includes(error.type)) {
      throw new RejectedPaymentError('Error starting Stripe payment', payment, error);
    }
    throw new UnexpectedPaymentError('Unexpected error while starting Stripe payment', payment, error);
  }
}
