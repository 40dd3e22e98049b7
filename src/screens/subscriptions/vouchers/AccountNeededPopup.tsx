import { useTranslation } from '../../../i18n/useTranslation';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

/** For a guest, before anything is entered that would be lost. */
export function AccountNeededPopup({ onAnswer }: { readonly onAnswer: (wantsAccount: boolean) => void }) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      visible
      testID="modal_account_needed"
      title={t('common.accountNeededPopupTitle')}
      message={t('common.accountNeededPopupMessage')}
      positiveLabel={t('common.signUpSignIn')}
      negativeLabel={t('common.close')}
      onPositive={() => onAnswer(true)}
      onNegative={() => onAnswer(false)}
      onModalClose={() => onAnswer(false)}
    />
  );
}
