import { useMemo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { createStoreCardTask } from '../../../services/payment/storeCardTask';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { PaymentFrame } from '../PaymentFrame';
import type { AddCardPopupProps } from './PaymentForm';
import { YunoForm } from './YunoForm';

export function YunoAddCardPopup({ isChange = false, onCancel, ...props }: AddCardPopupProps) {
  const { t } = useTranslation();
  const [onSuccess, onError] = [useFunction(props.onSuccess), useFunction(props.onError)];
  const task = useMemo(() => createStoreCardTask(onSuccess, onError), [onSuccess, onError]);
  const isPage = isChange && isBigScreen;
  return (
    <PaymentFrame
      Form={YunoForm}
      task={task}
      title={t(isChange ? 'subscription.purchase.choosePaymentMethod' : 'payments.method.addCardPopupTitle')}
      confirmLabel={t(isChange ? 'common.confirm' : 'payments.method.add')}
      cancelLabel={t(isChange ? 'subscription.purchase.adyen.cancel' : 'common.cancel')}
      fullScreen={isPage}
      ignoresBack={isPage}
      onCancel={onCancel}
    />
  );
}
