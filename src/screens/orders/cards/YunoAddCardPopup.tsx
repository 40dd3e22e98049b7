import { useMemo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { createStoreCardTask } from '../../../services/payment/storeCardTask';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { PaymentFrame } from '../../payment/PaymentFrame';
import type { AddCardPopupProps } from './AddCardPopup';

export function YunoAddCardPopup({ onCancel, ...props }: AddCardPopupProps) {
  const { t } = useTranslation();
  const [onSuccess, onError] = [useFunction(props.onSuccess), useFunction(props.onError)];
  const task = useMemo(() => createStoreCardTask(onSuccess, onError), [onSuccess, onError]);
  return (
    <PaymentFrame
      methodId={PaymentMethodId.Yuno}
      task={task}
      title={t('payments.method.addCardPopupTitle')}
      confirmLabel={t('payments.method.add')}
      cancelLabel={t('common.cancel')}
      onCancel={onCancel}
    />
  );
}
