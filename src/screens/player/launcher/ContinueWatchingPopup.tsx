import { useTranslation } from '../../../i18n/useTranslation';
import { formatContinueWatching } from '../../../i18n/wording/durations';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import type { PopupProps } from '../../../ui/kit/modal/popupProps';

interface Props extends Pick<PopupProps, 'visible' | 'onClose' | 'onModalClose'> {
  /** In seconds. */
  readonly bookmark: number;
  readonly onPositive: () => void;
  readonly onNegative: () => void;
}

/** Asks whether to go on from the bookmark or to begin anew. */
export function ContinueWatchingPopup({ bookmark, ...props }: Props) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      {...props}
      testID="modal_continue_watching"
      title={t('common.continueWatchingPopupTitle')}
      message={t('common.continueWatchingPopupMessage', { time: formatContinueWatching(bookmark) })}
      positiveLabel={t('common.continue')}
      negativeLabel={t('common.fromStart')}
    />
  );
}
