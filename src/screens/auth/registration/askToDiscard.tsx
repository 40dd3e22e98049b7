import { t } from '../../../i18n/i18n';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupDefaultActions } from '../../../ui/kit/modal/PopupAction';

/** A remote control has taken minutes to type it. */
export function askToDiscard(): Promise<boolean> {
  return askInDialog<boolean>((answer) => (
    <Popup
      visible
      title={t('registration.discardQuestion')}
      actions={popupDefaultActions}
      positiveLabel={t('common.delete')}
      negativeLabel={t('common.back')}
      onPositive={() => answer(true)}
      onNegative={() => answer(false)}
      onModalClose={() => answer(false)}
    />
  ));
}
