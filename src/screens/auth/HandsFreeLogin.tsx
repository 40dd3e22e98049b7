/*
 * Shows why the sign-in has failed and lets the viewer repeat it; login gets no credentials, as
 * there is nothing to type.
 */
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { LoginPage } from './LoginPage';
import { getErrorMessage, isBackOfficeOfflineError } from './loginErrors';

/** The device signs in by its own identity. The viewer sees this page only when that has failed. */
export function HandsFreeLogin() {
  const { t } = useTranslation();
  const { authError, isSigningIn, login } = useAppContext();
  // An outage gets its own text here. Any other state, including no error yet, is left to
  // getErrorMessage.
  const isOffline = isBackOfficeOfflineError(authError);
  return (
    <LoginPage
      testID="screen_hands_free_login"
      subtitle={t('credentials.handsFree')}
      errorMessage={isOffline ? t('credentials.backOfficeOffline') : getErrorMessage(authError, t)}
    >
      <FormButton
        positive
        testID="button_login"
        text={t('credentials.tryAgain')}
        loading={isSigningIn}
        onPress={() => void login()}
      />
    </LoginPage>
  );
}
