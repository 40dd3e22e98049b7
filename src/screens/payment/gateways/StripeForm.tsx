import { useEffect, useRef, useState } from 'react';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { describeRefusal } from '../../../i18n/wording/paymentErrors';
import { isRefusal } from '../../../model/commerce/gateways/refusals';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { isBigScreen, isDesktopBrowser } from '../../../platform/flags';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getFontStyle } from '../../../ui/foundation/text/textStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { reportShownError } from '../../../ui/kit/modal/shownErrors';
import type { PaymentFormProps } from './PaymentForm';
import { PaymentFormState } from './PaymentForm';
import type { ProviderFieldsHandle } from './ProviderFields';
import { isCaught, ProviderFields } from './ProviderFields';
import { RefusalText } from './RefusalText';
import type { CardChange } from './StripeCard';
import { StripeCard } from './StripeCard';

const colorsUpdater = new LaterStylesUpdater(({ input }) => ({
  color: input.text.unfocused,
  placeholder: input.placeholder.unfocused,
  invalid: input.background.error,
}));

export function StripeForm(props: PaymentFormProps) {
  const { task, onReady, onValidityChange, onStateChange } = props;
  const { t } = useTranslation();
  const colors = useStyles(colorsUpdater);
  const fields = useRef<ProviderFieldsHandle>(null);
  const card = useRef<StripeCard>(null);
  const isComplete = useRef(false);
  const isPaying = useRef(false);
  /** The viewer may press before the provider's field is ready. A desktop has keys to type with at once. */
  const isEntered = useRef(isDesktopBrowser && !props.leavesFocus);
  const [refusal, setRefusal] = useState<unknown>();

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
    if (!current || isPaying.current) return;
    isPaying.current = true;
    setRefusal(undefined);
    current.setDisabled(true);
    onStateChange(PaymentFormState.Loading);
    try {
      const { stripe } = await task.pay();
      if (!stripe) throw new MWError(MWErrorType.PaymentError, "The payment doesn't contain Stripe properties");
      await current.pay(stripe.clientSecret);
      onStateChange(PaymentFormState.Success);
      task.finish();
    } catch (failure) {
      const isOver = !isRefusal(failure);
      isPaying.current = isOver;
      if (!isOver) {
        current.setDisabled(false);
        if (isCaught && failure instanceof StripeError) {
          current.clear();
          fields.current?.focus();
        }
        setRefusal(failure);
        reportShownError(describeRefusal(failure, t), failure);
      }
      onStateChange(isOver ? PaymentFormState.Error : PaymentFormState.Idle);
      task.abandon(failure);
    }
  });
  const listener = {
    onReady: useFunction(() => {
      onReady({ confirm: () => void confirm() });
      // The viewer may have gone on to the buttons meanwhile.
      const box = fields.current?.place?.parentElement;
      if (isEntered.current && (!isBigScreen || box?.contains(document.activeElement))) card.current?.focus();
    }),
    onChange: useFunction(({ isComplete: isNowComplete, isEmpty, error }: CardChange) => {
      // What a refusal has emptied still says why.
      if (!(isEmpty && isCaught)) setRefusal(error);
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
  const fail = useFunction((reason: unknown) => task.abandon(reason));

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
      <ProviderFields
        ref={fields}
        takesDigits
        leavesFocus={props.leavesFocus}
        onEnter={enter}
        onLeave={props.onLeave}
      />
      <RefusalText refusal={refusal} />
    </>
  );
}
