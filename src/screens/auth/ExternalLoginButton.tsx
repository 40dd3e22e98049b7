/*
 * Draws a sign-in button and below it the reason why the last attempt failed. Both follow the
 * context: login runs there, isSigningIn shows on the button, and the error comes back as
 * authError.
 */
import type { Credentials } from '../../backoffice/core/sso/credentials';
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { LoginErrorNotification } from './LoginErrorNotification';
import { isBackOfficeOfflineError } from './loginErrors';

const styles = createStyles({ button: { marginTop: dimensions.margins.xxLarge } });

/** Starts a sign-in for which nothing is typed here: on the operator's page, or by the device's serial number. */
export function ExternalLoginButton({ credentials }: { readonly credentials?: Credentials }) {
  const { t } = useTranslation();
  // The promise of login is dropped on a press, because the outcome is read from here.
  const { authError, isSigningIn, login } = useAppContext();
  // An outage has its own text and any other error shares the general one. Without an error the
  // message is empty, and the notification still keeps its height.
  const failure = isBackOfficeOfflineError(authError) ? 'credentials.backOfficeOffline' : 'common.unexpectedAuthError';
  return (
    <>
      <ZorvanButton
        testID="button_login"
        text={t('credentials.login')}
        theme={ZorvanButtonTheme.Quinary}
        loading={isSigningIn}
        onPress={() => void login(credentials)}
        style={styles.button}
      />
      <LoginErrorNotification message={authError ? t(failure, { errorCode: authError.type }) : ''} />
    </>
  );
}
