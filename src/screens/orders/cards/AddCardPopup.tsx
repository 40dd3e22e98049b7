import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isMobile, isMouseAvailable } from '../../../platform/flags';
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

/** Stores a card without a purchase, where the payment provider has a page or a form for that. */
export function AddCardPopup(props: AddCardPopupProps) {
  const { t } = useTranslation();
  const methodId = mw.payment.paymentMethod?.id;
  if (methodId === PaymentMethodId.Hyp) return <HypAddCardPopup {...props} />;
  const isYuno = methodId === PaymentMethodId.Yuno;
  // Its form takes each key, and never tells that the viewer is done: a remote control would be caught there.
  if (isYuno && (isMobile || isMouseAvailable)) return <YunoAddCardPopup {...props} />;
  return (
    <InfoPopup
      visible
      title={t('payments.method.addCardPopupTitle')}
      message={t(`payments.method.${isYuno ? 'addElsewhere' : 'purchasingNotAllowed'}`)}
      onClose={props.onCancel}
    />
  );
}
