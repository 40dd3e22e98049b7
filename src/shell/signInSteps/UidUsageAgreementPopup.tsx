import { useEffect } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { removeSplash } from '../../ui/frame/LoadingScreen';
import { MessagePopup } from '../../ui/kit/modal/MessagePopup';

interface Props {
  readonly onConfirm: () => void;
  readonly onCancel: () => void;
}

export function UidUsageAgreementPopup({ onConfirm, onCancel }: Props) {
  const { t } = useTranslation();
  useEffect(removeSplash, []);

  return (
    <MessagePopup
      visible
      message={t('common.uidUsageAgreementMessage')}
      onPositive={onConfirm}
      onModalClose={onCancel}
    />
  );
}
