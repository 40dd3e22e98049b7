import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { isFormUsable } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';

export interface AddCardPopupProps {
  readonly onSuccess: (card: CustomerPaymentMethod) => void;
  readonly onError: (error: unknown) => void;
  readonly onCancel: () => void;
}

const HypAddCardPopup = zorvanLazy(
  async () => (await import('./HypAddCardPopup')).HypAddCardPopup,
  <FullscreenActivityIndicator visible />,
);

const YunoAddCardPopup = zorvanLazy(
  async () => (await import('./YunoAddCardPopup')).YunoAddCardPopup,
  <FullscreenActivityIndicator visible />,
);

const FORMS: ReadonlyMap<PaymentMethodId, typeof HypAddCardPopup> = new Map([
  [PaymentMethodId.Hyp, HypAddCardPopup],
  [PaymentMethodId.Yuno, YunoAddCardPopup],
]);

/** Stores a card without a purchase, where the payment provider has a page or a form for that. */
export function AddCardPopup(props: AddCardPopupProps) {
  const { t } = useTranslation();
  const { paymentMethod } = mw.payment;
  const Form = paymentMethod && FORMS.get(paymentMethod.id);
  if (Form && isFormUsable(paymentMethod)) return <Form {...props} />;
  return (
    <InfoPopup
      visible
      title={t('payments.method.addCardPopupTitle')}
      message={t(`payments.method.${Form ? 'addElsewhere' : 'purchasingNotAllowed'}`)}
      onClose={props.onCancel}
    />
  );
}
