import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  readonly message: TextKey;
  readonly onAnswer: (wantsAccount: boolean) => void;
}

/** For a guest, before anything is entered that would be lost. */
export function AccountNeededPopup({ message, onAnswer }: Props) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      visible
      testID="modal_account_needed"
      title={t('common.accountNeededPopupTitle')}
      message={t(message)}
      reverseActions
      positiveLabel={t('common.signUpSignIn')}
      negativeLabel={t('common.close')}
      onPositive={() => onAnswer(true)}
      onNegative={() => onAnswer(false)}
      onModalClose={() => onAnswer(false)}
    />
  );
}
