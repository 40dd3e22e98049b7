import { useEffect, useRef } from 'react';
import { CancelResponse } from '../../../core/cancellation';
import { YunoPaymentMethodType } from '../../../model/commerce/gateways/yunoTypes';
import { YunoPaymentAction } from '../../../model/commerce/PaymentObject';
import type { ProviderData } from '../../../model/commerce/paymentTypes';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { openYunoCheckout } from './openYunoCheckout';
import type { PaymentFormProps } from './PaymentForm';
import { PaymentFormState } from './PaymentForm';
import type { ProviderFieldsHandle } from './ProviderFields';
import { ProviderFields } from './ProviderFields';

const PLACE_ID = 'yuno-checkout';

/** Says itself what is missing, so it can be sent as soon as the viewer has chosen how to pay. */
export function YunoForm({ task, onReady, onValidityChange, ...props }: PaymentFormProps) {
  const fields = useRef<ProviderFieldsHandle>(null);
  const change = useFunction(props.onStateChange);
  const open = useFunction((end: (state: PaymentFormState, tell: () => void) => void, isOver: () => boolean) => {
    const onFailure = (error: unknown) => end(PaymentFormState.Error, () => task.abandon(error));
    const listener = {
      onChosen: () => isOver() || onValidityChange(true),
      async onEntered(entered: ProviderData) {
        if (isOver()) throw new CancelResponse('the viewer has turned back');
        // From here on there is no way back.
        change(PaymentFormState.Loading);
        const { yuno } = await task.pay(entered);
        const goesOn = yuno?.action !== YunoPaymentAction.None;
        // The code that the provider shows is paid on a phone, or given up.
        const isCard = entered.yunoPaymentMethodType === YunoPaymentMethodType.Card;
        if (goesOn && !isCard && !isOver()) change(PaymentFormState.CancellableAuthentication);
        return goesOn;
      },
      onSuccess: () => end(PaymentFormState.Success, () => task.finish()),
      onFailure,
    };
    openYunoCheckout(`#${PLACE_ID}`, task, listener).then((confirm) => isOver() || onReady({ confirm }), onFailure);
  });
  useEffect(() => {
    let isOver = false;
    const { current } = fields;
    if (current?.place) current.place.id = PLACE_ID;
    /** The provider may report an outcome twice, and one that comes later concerns nobody. */
    const end = (state: PaymentFormState, tell: () => void) => {
      if (isOver) return;
      isOver = true;
      change(state);
      tell();
    };
    open(end, () => isOver);
    return () => {
      isOver = true;
    };
  }, [open, change]);

  return <ProviderFields ref={fields} isLight leavesFocus={props.leavesFocus} />;
}
