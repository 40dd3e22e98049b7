import { useTranslation } from '../../../i18n/useTranslation';
import { IconType } from '../../../ui/kit/icon/IconType';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  readonly onProfileSelect: () => void;
  readonly onStopPlayback: () => void;
  readonly onClose: () => void;
}

export function ChromecastParentalPopup({ onProfileSelect, onStopPlayback, onClose }: Props) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      visible
      icon={IconType.ParentalControl}
      title={t('chromecast.parentalControl.title')}
      message={t('chromecast.parentalControl.description')}
      positiveLabel={t('chromecast.parentalControl.neutralButton')}
      negativeLabel={t('chromecast.parentalControl.cancelButton')}
      onPositive={onProfileSelect}
      onNegative={onStopPlayback}
      onClose={onClose}
    />
  );
}
