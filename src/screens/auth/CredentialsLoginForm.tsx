/*
 * Collects a name and a password, and for a transfer a code too, and hands them to onSubmit; the
 * sign-in itself is the caller's work. What is typed lives in one mutable object, which the fields
 * write and the sending reads, while the fields draw their own text. The context provides what
 * they begin with. A refusal comes back as the error, which wipes the password from that object
 * and, by an event, from its field.
 */
import { useEffect, useRef, useState } from 'react';
import { CredentialsType } from '../../backoffice/core/sso/CredentialsType';
import type { PasswordCredentials } from '../../backoffice/core/sso/credentials';
import { isPasswordCredentials } from '../../backoffice/core/sso/credentials';
import { EventEmitter } from '../../core/EventEmitter';
import type { MWError } from '../../core/errors';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import type { InteractiveHandle } from '../../ui/kit/Interactive';
import type { ChangeTextEventMap } from '../../ui/kit/textInput/ChangeTextEvents';
import { ChangeTextEvents } from '../../ui/kit/textInput/ChangeTextEvents';
import { LabeledTextInput } from '../../ui/kit/textInput/LabeledTextInput';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { BackOfficeChoice } from './BackOfficeChoice';
import { TesterChoices } from './developer/TesterChoices';
import { ForgotCredentials } from './forgotCredentials/ForgotCredentials';
import { isInvalidCredentialsError, isInvalidUserCodeError } from './loginErrors';

interface Props {
  readonly error?: MWError;
  readonly isBusy: boolean;
  /**
   * The credentials have a userCode only when there is a transfer.
   */
  readonly onSubmit: (credentials: PasswordCredentials) => void;
  /** The viewer answers the error by typing. */
  readonly onTyped: () => void;
  /** For a session that another device is to get: the code on its screen, where a link has brought it along. */
  readonly transfer?: { readonly userCode?: string };
}

const { margins, inputs } = dimensions;

const styles = createStyles({
  field: { marginBottom: 0 },
  button: { marginTop: margins.xxLarge, marginHorizontal: inputs.focusBorder, width: 'auto' },
});

/**
 * A capital or a correction added by the keyboard would spoil a name or a password. It is spread
 * first in each field, so that the code can still ask for capitals.
 */
const verbatim = {
  autoCapitalize: 'none',
  autoCorrect: 'off',
  spellCheck: false,
  keepsKeyboardOnSubmit: true,
} as const;

export function CredentialsLoginForm({ error, isBusy, onSubmit, onTyped, transfer }: Props) {
  const { t } = useTranslation();
  // The sources differ in use: unsent credentials with a password come first, the volatile ones
  // fill in otherwise, and the default ones are never shown, but sent in place of an empty form.
  const { volatileCredentials, unsentCredentials, defaultCredentials } = useAppContext();
  // After an outage nobody has to type the password anew.
  const known = isPasswordCredentials(unsentCredentials) ? unsentCredentials : volatileCredentials;
  // Typing draws nothing but the field itself.
  const typed = useRef({
    userCode: transfer?.userCode ?? '',
    username: known?.username ?? '',
    password: known?.password ?? '',
  }).current;
  // A copy from the first drawing. The object itself changes with every key, and the initial
  // values must not follow it.
  const [initial] = useState({ ...typed });
  const [passwordEvents] = useState(() => new EventEmitter<ChangeTextEventMap>());
  const fields = {
    userCode: useRef<TextInputHandle>(null),
    username: useRef<TextInputHandle>(null),
    password: useRef<TextInputHandle>(null),
  };
  const button = useRef<InteractiveHandle>(null);
  const isRefused = isInvalidCredentialsError(error);

  // Both places need clearing, since the sending reads the object and the field keeps its own
  // text. The object goes first: if the field then reports its empty text, that is no change, and
  // the error isn't taken for answered.
  useEffect(() => {
    if (!isInvalidCredentialsError(error)) return;
    typed.password = '';
    passwordEvents.notify(ChangeTextEvents.Clear);
  }, [error, typed, passwordEvents]);

  // The button calls this directly, so gaps are sent as they are.
  const send = () => {
    const { userCode, ...account } = typed;
    // Closes a television's keyboard, which would hide the answer.
    if (isBigScreen) button.current?.forceFocus();
    // The proposal replaces a wholly empty form and never fills a single gap: 'noa' without a
    // password goes out with an empty password. The code counts as well, so one from a link keeps
    // the proposal out.
    const isEmpty = Object.values(typed).every((text) => text === '');
    const entered = isEmpty && isPasswordCredentials(defaultCredentials) ? defaultCredentials : account;
    onSubmit({ type: CredentialsType.Password, ...entered, ...(transfer && { userCode }) });
  };
  // The keyboard's submit key goes to the first empty field, in the order of the page, and sends
  // when there is none. With just the name typed it leads to the password. An empty form is
  // therefore sent by the button alone.
  const submit = () => {
    const needed = [...(transfer ? (['userCode'] as const) : []), 'username', 'password'] as const;
    const missing = needed.find((name) => typed[name] === '');
    if (missing) fields[missing].current?.inputRef.current?.focus();
    else send();
  };
  // One name links a field to its ref, its label, its first value and its place in the typed
  // object.
  const bind = (name: keyof typeof typed) => ({
    ref: fields[name],
    testID: `input_${name}`,
    label: t(`credentials.${name}`),
    initialValue: initial[name],
    onChangeText(text: string) {
      // A field also reports the text that it starts with.
      if (text === typed[name]) return;
      typed[name] = text;
      onTyped();
    },
    onInput: onTyped,
    onSubmitEditing: submit,
    style: styles.field,
  });

  // A transfer adds the code and leaves out the choices for testers, the help with forgotten
  // credentials and the back offices. A code that came with a link is shown but can't be edited.
  return (
    // A real form is what password managers look for.
    <form onSubmit={(event) => event.preventDefault()} style={{ display: 'flex', flexDirection: 'column' }}>
      {!transfer && <TesterChoices onSubmit={onSubmit} />}
      {transfer && (
        <LabeledTextInput
          {...bind('userCode')}
          validationError={isInvalidUserCodeError(error, true)}
          disabled={Boolean(transfer.userCode)}
          inputProps={{ ...verbatim, autoCapitalize: 'characters', autoComplete: 'off', enterKeyHint: 'next' }}
        />
      )}
      <LabeledTextInput
        {...bind('username')}
        validationError={isRefused}
        maxLength={256}
        inputProps={{ ...verbatim, type: 'email', autoComplete: 'username', enterKeyHint: 'next' }}
      />
      <LabeledTextInput
        {...bind('password')}
        validationError={isRefused}
        focusPriority={initial.username === '' ? 0 : 1}
        secureTextEntry
        changeTextEventEmitter={passwordEvents}
        inputProps={{ ...verbatim, autoComplete: 'current-password', enterKeyHint: 'go' }}
      />
      <FormButton
        ref={button}
        positive
        focusPriority={isRefused ? 2 : 0}
        testID="button_login"
        text={t(transfer ? 'credentials.continue' : 'credentials.login')}
        loading={isBusy}
        onPress={send}
        style={styles.button}
      />
      {!transfer && <ForgotCredentials getUsername={() => typed.username} />}
      {!transfer && <BackOfficeChoice error={error} />}
    </form>
  );
}
