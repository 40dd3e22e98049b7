import { useMemo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { createStoreCardTask } from '../../../services/payment/storeCardTask';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { PaymentFrame } from '../PaymentFrame';
import type { AddCardPopupProps } from './PaymentForm';
import { YunoForm } from './YunoForm';

export function YunoAddCardPopup({ onCancel, ...props }: AddCardPopupProps) {
  const { t } = useTranslation();
  const [onSuccess, onError] = [useFunction(props.onSuccess), useFunction(props.onError)];
  const task = useMemo(() => createStoreCardTask(onSuccess, onError), [onSuccess, onError]);
  return (
    <PaymentFrame
      Form={YunoForm}
      task={task}
      title={t('payments.method.addCardPopupTitle')}
      confirmLabel={t('payments.method.add')}
      cancelLabel={t('common.cancel')}
      onCancel={onCancel}
    />
  );
}
