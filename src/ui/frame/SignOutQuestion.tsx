import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../foundation/AppContext';
import { Popup } from '../kit/modal/Popup';
import { popupDefaultActions } from '../kit/modal/PopupAction';

interface Props {
  readonly visible: boolean;
  readonly onClose: () => void;
}

/** Comes before every sign-out that a viewer asks for: to type the password again costs a television's viewer minutes. */
export function SignOutQuestion({ visible, onClose }: Props) {
  const { t } = useTranslation();
  const { logout } = useAppContext();
  return (
    <Popup
      visible={visible}
      title={t('common.logoutDescription')}
      actions={popupDefaultActions}
      positiveLabel={t('common.logout')}
      onPositive={() => logout()}
      onClose={onClose}
    />
  );
}
