import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '../../screens/auth/AccountAlreadyRegisteredPopup';
import { useAppContext } from '../../ui/foundation/AppContext';
import { ErrorPage } from './ErrorPage';

/** For a sign-in that was refused because nobody has opened the link in the operator's mail yet. */
export function InactiveAccount() {
  const { inactiveAccountCredentials, tryLoginAgain, backToLoginScreenWhenAccountActivationCanceled } = useAppContext();
  return (
    <>
      <ErrorPage actions={[]} />
      <AccountAlreadyRegisteredPopup
        visible
        type={AccountAlreadyRegisteredPopupType.Login}
        emailOrUsername={inactiveAccountCredentials?.username ?? ''}
        onTryLoginAgain={tryLoginAgain}
        onClose={backToLoginScreenWhenAccountActivationCanceled}
      />
    </>
  );
}
