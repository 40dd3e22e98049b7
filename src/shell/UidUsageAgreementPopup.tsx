/*
 * Asks for agreement in a popup with a single, positive button: pressing it confirms, and closing
 * the modal counts as a refusal.
 */
import { useEffect } from 'react';
import { useTranslation } from '../i18n/useTranslation';
import { Popup } from '../ui/kit/modal/Popup';
import { PopupAction } from '../ui/kit/modal/PopupAction';
import { removeSplash } from './LoadingScreen';

interface Props {
  readonly onConfirm: () => void;
  readonly onCancel: () => void;
}

export function UidUsageAgreementPopup({ onConfirm, onCancel }: Props) {
  const { t } = useTranslation();
  // Runs once, after mounting; the first page would otherwise cover the popup.
  useEffect(removeSplash, []);

  return (
    <Popup
      visible
      message={t('common.uidUsageAgreementMessage')}
      actions={[PopupAction.POSITIVE]}
      onPositive={onConfirm}
      onModalClose={onCancel}
    />
  );
}
