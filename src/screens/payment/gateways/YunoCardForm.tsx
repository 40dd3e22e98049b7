import { useEffect, useRef } from 'react';
import { CancelResponse } from '../../../core/cancellation';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import type { ProviderFieldsHandle } from './ProviderFields';
import { ProviderFields } from './ProviderFields';
import { openYunoCard } from './YunoCard';

const PLACE_ID = 'yuno-card';

interface Props {
  readonly onReady: (form: { submit(): void }) => void;
  /** From here on there is no way back. */
  readonly onStoring: () => void;
  readonly onSuccess: (card: CustomerPaymentMethod) => void;
  readonly onFailure: (error: unknown) => void;
}

/** Stores a card without a payment. */
export function YunoCardForm(props: Props) {
  const fields = useRef<ProviderFieldsHandle>(null);
  const open = useFunction((end: (tell: () => void) => void, isOver: () => boolean) => {
    let stored: CustomerPaymentMethod | undefined;
    const fail = (error: unknown) => end(() => props.onFailure(error));
    const listener = {
      async onEntered(card: object) {
        if (isOver()) throw new CancelResponse('the viewer has turned back');
        props.onStoring();
        stored = await mw.payment.addYunoCard({ ...card });
      },
      onSuccess() {
        const card = stored;
        if (card) end(() => props.onSuccess(card));
        else fail(new MWError(MWErrorType.UnknownError, 'Customer payment method not created'));
      },
      onFailure: fail,
    };
    openYunoCard(`#${PLACE_ID}`, listener).then((submit) => isOver() || props.onReady({ submit }), fail);
  });
  useEffect(() => {
    let isOver = false;
    const { current } = fields;
    if (current?.place) current.place.id = PLACE_ID;
    /** The provider may report an outcome twice, and one that comes later concerns nobody. */
    const end = (tell: () => void) => {
      if (isOver) return;
      isOver = true;
      tell();
    };
    open(end, () => isOver);
    return () => {
      isOver = true;
    };
  }, [open]);

  const enter = () => fields.current?.place?.querySelector<HTMLElement>('iframe, input')?.focus();
  return <ProviderFields ref={fields} isLight onEnter={enter} />;
}
