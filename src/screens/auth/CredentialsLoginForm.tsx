import { useEffect, useRef, useState } from 'react';
import { CredentialsType } from '../../backoffice/core/sso/credentials';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isTV } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import type { TextInputHandle } from '../../ui/kit/FocusableTextInput';
import { FocusableTextInput } from '../../ui/kit/FocusableTextInput';
import type { InteractiveHandle } from '../../ui/kit/Interactive';
import { IconType } from '../../ui/kit/icon/IconType';
import { ErrorPopup } from '../../ui/kit/modal/ErrorPopup';
import { LoginErrorNotification } from './LoginErrorNotification';
import { getErrorMessage, isBackOfficeOfflineError, isInvalidCredentialsError } from './loginErrors';

const { margins } = dimensions;

const styles = createStyles({
  field: { marginTop: margins.xLarge },
  button: { marginTop: margins.xxLarge },
});

const verbatim = { autoCapitalize: 'none', autoCorrect: false, spellCheck: false } as const;

export function CredentialsLoginForm() {
  const { t } = useTranslation();
  const { authError, username: knownUsername, isSigningIn, login, clearError } = useAppContext();
  const [username, setUsername] = useState(knownUsername);
  const [password, setPassword] = useState('');
  const usernameInput = useRef<TextInputHandle>(null);
  const passwordInput = useRef<TextInputHandle>(null);
  const button = useRef<InteractiveHandle>(null);
  const isRefused = isInvalidCredentialsError(authError);

  useEffect(() => {
    if (!isInvalidCredentialsError(authError)) return;
    setPassword('');
    passwordInput.current?.forceFocus();
  }, [authError]);

  const submit = () => {
    if (username === '') usernameInput.current?.edit();
    else if (password === '') passwordInput.current?.edit();
    else {
      // Closes a television's keyboard, which would hide the answer.
      if (isTV) button.current?.forceFocus();
      void login({ type: CredentialsType.Password, username, password });
    }
  };
  const typeInto = (setText: (text: string) => void) => (text: string) => {
    setText(text);
    clearError();
  };

  return (
    // A real form is what password managers look for.
    <form onSubmit={(event) => event.preventDefault()} style={{ display: 'flex', flexDirection: 'column' }}>
      <FocusableTextInput
        ref={usernameInput}
        testID="input_username"
        label={t('credentials.username')}
        value={username}
        onChangeText={typeInto(setUsername)}
        onSubmitEditing={submit}
        validationError={isRefused}
        maxLength={256}
        inputMode="email"
        autoComplete="username"
        enterKeyHint="next"
        style={styles.field}
        {...verbatim}
      />
      <FocusableTextInput
        ref={passwordInput}
        testID="input_password"
        label={t('credentials.password')}
        value={password}
        onChangeText={typeInto(setPassword)}
        onSubmitEditing={submit}
        validationError={isRefused}
        focusPriority={knownUsername === '' ? 0 : 1}
        secureTextEntry
        autoComplete="current-password"
        enterKeyHint="go"
        style={styles.field}
        {...verbatim}
      />
      <ZorvanButton
        ref={button}
        testID="button_login"
        text={t('credentials.login')}
        theme={isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Quinary}
        loading={isSigningIn}
        onPress={submit}
        style={styles.button}
      />
      <LoginErrorNotification message={getErrorMessage(authError, t)} />
      {isBackOfficeOfflineError(authError) && (
        <ErrorPopup
          error={{
            mwError: authError,
            icon: IconType.ErrorInternetConnection,
            title: t('credentials.connectionProblem'),
            message: t('credentials.backOfficeOffline'),
          }}
          onClose={clearError}
          onRetry={submit}
        />
      )}
    </form>
  );
}
