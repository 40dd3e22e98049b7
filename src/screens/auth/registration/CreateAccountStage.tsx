import { useRef } from 'react';
import type { PasswordCredentials } from '../../../backoffice/core/sso/credentials';
import { CredentialsType } from '../../../backoffice/core/sso/credentials';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { AccountNotActivatedError, ValidationError } from '../../../core/errors';
import { ValidationErrorCode } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import type { AccountData } from '../../../model/account/registration';
import { RegistrationFieldCode } from '../../../model/account/registration';
import { useAppContext } from '../../../ui/foundation/AppContext';
import type { ConsentStates } from '../../../ui/frame/form/fields/FormConsentsSection';
import { FormConsentsSection } from '../../../ui/frame/form/fields/FormConsentsSection';
import type { FormData, FormStageProps } from '../../../ui/frame/form/fields/FormField';
import { FormValidationError } from '../../../ui/frame/form/fields/rules';
import { Spinner } from '../../../ui/kit/Spinner';
import {
  getKeysWithNonEmptyValues,
  prepareAccountData,
  prepareAccountValidationData,
  prepareFormConfigData,
} from './accountData';
import { CreateAccountStageResult } from './CreateAccountStageResult';
import type { RegistrationFormConfiguration, RegistrationStage } from './formConfiguration';
import { RegistrationFormStage } from './RegistrationFormStage';
import type { RegistrationCallbacks } from './registrationCallbacks';
import { getDraft, keepDraft } from './registrationDraft';
import { useRegistrationConsents } from './useRegistrationConsents';

interface Props extends FormStageProps, RegistrationCallbacks {
  readonly formConfiguration: RegistrationFormConfiguration;
  readonly stage: RegistrationStage;
  readonly isLastStage: boolean;
  readonly displayResult: boolean;
  /** What the form begins with. */
  readonly known: AccountData;
  /** Tells a failure itself. */
  readonly onLoginSuccess: (consents: ConsentStates) => Promise<void>;
}

const TAG = 'CreateAccountStage';

const { Email, Username, Password } = RegistrationFieldCode;
const {
  ActiveAccountWithEmailExists,
  ActiveAccountWithUsernameExists,
  InactiveAccountWithEmailExists,
  InactiveAccountWithUsernameExists,
} = ValidationErrorCode;
const ACTIVE: readonly string[] = [ActiveAccountWithEmailExists, ActiveAccountWithUsernameExists];
const INACTIVE: readonly string[] = [InactiveAccountWithEmailExists, InactiveAccountWithUsernameExists];

const mapUsernameFieldToEmail = (field: string) => (field === Username ? Email : field);

/** Creates the account and signs in to it, which takes two steps where the address has to be confirmed first. */
export function CreateAccountStage({ formConfiguration, stage, isLastStage, displayResult, known, ...props }: Props) {
  const { stepIndex, onLoginSuccess, onUnexpectedError } = props;
  const { emailAsUsername, autoActivationEnabled } = formConfiguration;
  const { subSteps } = stage;
  const { setVolatileCredentials } = useAppContext();
  const { consents, answer, isMissing } = useRegistrationConsents(props.onDeadEnd);
  /** Another try must not create it a second time. */
  const created = useRef<PasswordCredentials>(undefined);

  const getUsername = (data: FormData) => String(data[emailAsUsername ? Email : Username] ?? '');

  const validate = async (values: FormData) => {
    const username = getUsername(values);
    if (username && username === created.current?.username) return;
    try {
      await mw.customer.validate({ ...prepareAccountValidationData(subSteps, values), username });
    } catch (error) {
      if (!(error instanceof ValidationError)) {
        onUnexpectedError(error);
      } else if (error.errors.some(({ errorCode }) => ACTIVE.includes(errorCode))) {
        props.onAccountAlreadyActive();
      } else {
        const unconfirmed = error.errors.find(({ errorCode }) => INACTIVE.includes(errorCode));
        if (!unconfirmed) throw new FormValidationError(error.errors);
        const isAddress = unconfirmed.errorCode === InactiveAccountWithEmailExists;
        props.onAccountAlreadyExist(isAddress ? String(values[Email] ?? '') : username);
      }
      throw error;
    }
  };

  const create = async (data: FormData, credentials: PasswordCredentials) => {
    Log.debug(TAG, 'createAccount: filled inputs:', getKeysWithNonEmptyValues(data));
    const accountData = { ...prepareAccountData(subSteps, data), username: credentials.username };
    const userConsents = Object.fromEntries([...(consents ?? [])].map(([{ name }, isAccepted]) => [name, isAccepted]));
    try {
      await mw.customer.register({ accountData, userConsents });
    } catch (error) {
      onUnexpectedError(error);
      throw error;
    }
    created.current = credentials;
    // For the sign-in form, should the viewer go there before the address is confirmed.
    setVolatileCredentials(credentials);
  };

  const signIn = async () => {
    if (!created.current) return;
    try {
      await signInToNewAccount(created.current);
    } catch (error) {
      Log.error(TAG, 'Failed to perform autologin:', error);
      if (error instanceof AccountNotActivatedError) props.onAccountAlreadyExist(error.username);
      else props.onLoginError();
      return;
    }
    await onLoginSuccess(consents ?? new Map());
  };

  const submit = async (data: FormData) => {
    const credentials = {
      type: CredentialsType.Password,
      username: getUsername(data),
      password: String(data[Password] ?? ''),
    } as const;
    if (created.current?.username !== credentials.username) await create(data, credentials);
    if (!displayResult) await signIn();
  };

  const result = () => (
    <CreateAccountStageResult
      hasFurtherSteps={!isLastStage}
      autoActivation={autoActivationEnabled}
      username={created.current?.username ?? ''}
      onLogin={signIn}
    />
  );

  if (!consents) return <Spinner />;
  return (
    <RegistrationFormStage
      {...props}
      subSteps={subSteps}
      isLastStage={isLastStage}
      initialData={{ ...prepareFormConfigData(subSteps, known), ...getDraft() }}
      onLeave={(data) => keepDraft(subSteps, created.current ? {} : data)}
      fieldKeyErrorMapper={emailAsUsername ? mapUsernameFieldToEmail : undefined}
      nextDisabled={stepIndex === 0 && isMissing}
      onCancel={props.onClose}
      onValidate={validate}
      onSubmit={submit}
      renderResult={displayResult ? result : undefined}
    >
      {stepIndex === 0 && consents.size > 0 && (
        <FormConsentsSection consents={consents} onConsentSelectionChange={answer} />
      )}
    </RegistrationFormStage>
  );
}

/** Resolves when the middleware is ready for the rest of the registration. */
async function signInToNewAccount(credentials: PasswordCredentials): Promise<void> {
  let stopListening: Unsubscribe | undefined;
  const ready = new Promise<void>((resolve) => {
    stopListening = mw.once(MWEvent.RegistrationInitialized, resolve);
  });
  try {
    await mw.bo.registerLogin(credentials);
    await ready;
  } finally {
    stopListening?.();
  }
}
