import { useTranslation } from '../../i18n/useTranslation';
import { askInDialog } from '../../ui/kit/modal/askInDialog';
import { MessagePopup } from '../../ui/kit/modal/MessagePopup';

/** Before the viewer's place in the programme is lost. */
export function askToGoLive(): Promise<boolean> {
  return askInDialog((answer) => (
    <GoToLivePopup
      onPositive={() => answer(true)}
      onNegative={() => answer(false)}
      onModalClose={() => answer(false)}
    />
  ));
}

interface Props {
  readonly onPositive: () => void;
  readonly onNegative: () => void;
  readonly onModalClose: () => void;
}

function GoToLivePopup(props: Props) {
  const { t } = useTranslation();
  return (
    <MessagePopup
      {...props}
      visible
      focusPositiveAction
      testID="modal_go_to_live_confirmation"
      title={t('zapper.goToLiveConfirmationTitle')}
      message={t('zapper.goToLiveConfirmationInfo')}
      positiveLabel={t('common.ok')}
      negativeLabel={t('common.cancel')}
    />
  );
}
