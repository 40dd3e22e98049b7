import { useEffect, useRef, useState } from 'react';
import { CredentialsType } from '../../backoffice/core/sso/credentials';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isTV } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import type { InteractiveHandle } from '../../ui/kit/Interactive';
import { IconType } from '../../ui/kit/icon/IconType';
import { ErrorPopup } from '../../ui/kit/modal/ErrorPopup';
import { LabeledTextInput } from '../../ui/kit/textInput/LabeledTextInput';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { LoginErrorNotification } from './LoginErrorNotification';
import { getErrorMessage, isBackOfficeOfflineError, isInvalidCredentialsError } from './loginErrors';

const { margins, inputs } = dimensions;

const styles = createStyles({
  field: { marginBottom: 0 },
  button: { marginTop: margins.xxLarge, marginHorizontal: inputs.focusBorder },
});

const verbatim = {
  autoCapitalize: 'none',
  autoCorrect: 'off',
  spellCheck: false,
  keepsKeyboardOnSubmit: true,
} as const;

export function CredentialsLoginForm() {
  const { t } = useTranslation();
  const { authError, volatileCredentials, isSigningIn, login, clearError } = useAppContext();
  const knownUsername = volatileCredentials?.username ?? '';
  const [username, setUsername] = useState(knownUsername);
  const [password, setPassword] = useState('');
  const usernameInput = useRef<TextInputHandle>(null);
  const passwordInput = useRef<TextInputHandle>(null);
  const button = useRef<InteractiveHandle>(null);
  const isRefused = isInvalidCredentialsError(authError);

  useEffect(() => {
    if (!isInvalidCredentialsError(authError)) return;
    setPassword('');
    if (isTV) passwordInput.current?.forceFocus();
    else passwordInput.current?.inputRef.current?.focus();
  }, [authError]);

  const submit = () => {
    if (username === '') usernameInput.current?.inputRef.current?.focus();
    else if (password === '') passwordInput.current?.inputRef.current?.focus();
    else {
      // Closes a television's keyboard, which would hide the answer.
      if (isTV) button.current?.forceFocus();
      void login({ type: CredentialsType.Password, username, password });
    }
  };
  const typeInto = (former: string, setText: (text: string) => void) => (text: string) => {
    // A field also reports the text that it starts with.
    if (text === former) return;
    setText(text);
    clearError();
  };

  return (
    // A real form is what password managers look for.
    <form onSubmit={(event) => event.preventDefault()} style={{ display: 'flex', flexDirection: 'column' }}>
      <LabeledTextInput
        ref={usernameInput}
        testID="input_username"
        label={t('credentials.username')}
        onChangeText={typeInto(username, setUsername)}
        onSubmitEditing={submit}
        validationError={isRefused}
        maxLength={256}
        inputProps={{
          ...verbatim,
          value: username,
          type: 'email',
          autoComplete: 'username',
          enterKeyHint: 'next',
        }}
        style={styles.field}
      />
      <LabeledTextInput
        ref={passwordInput}
        testID="input_password"
        label={t('credentials.password')}
        onChangeText={typeInto(password, setPassword)}
        onSubmitEditing={submit}
        validationError={isRefused}
        focusPriority={knownUsername === '' ? 0 : 1}
        secureTextEntry
        inputProps={{ ...verbatim, value: password, autoComplete: 'current-password', enterKeyHint: 'go' }}
        style={styles.field}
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
          // A form that was away meanwhile, as for the sign-in's further questions, has forgotten the password.
          onRetry={password === '' ? undefined : submit}
          buttonLabel={t('common.ok')}
          onClose={clearError}
        />
      )}
    </form>
  );
}
