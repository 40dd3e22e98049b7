import { t } from '../../../i18n/i18n';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

/** Answers whether the viewer is sure. */
export function askToCancel(what: 'cancelRecording' | 'cancelSeries'): Promise<boolean> {
  return askInDialog((answer) => (
    <MessagePopup
      visible
      title={t(`recordings.confirmationPopup.${what}.title`)}
      message={t(`recordings.confirmationPopup.${what}.message`)}
      positiveLabel={t('common.yes')}
      negativeLabel={t('common.no')}
      reverseActions
      onPositive={() => answer(true)}
      onNegative={() => answer(false)}
      onModalClose={() => answer(false)}
    />
  ));
}
