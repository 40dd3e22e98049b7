import { useRef } from 'react';
import { CredentialsType } from '../../../backoffice/core/sso/CredentialsType';
import type { PasswordCredentials } from '../../../backoffice/core/sso/credentials';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { AccountNotActivatedError, ValidationError } from '../../../core/errors';
import { ValidationErrorCode } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import { useTranslation } from '../../../i18n/useTranslation';
import { RegistrationFieldCode } from '../../../model/account/registration';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { refuseFields } from '../../../ui/frame/form/fields/describeFieldErrors';
import { FormConsentsSection } from '../../../ui/frame/form/fields/FormConsentsSection';
import type { FormData } from '../../../ui/frame/form/fields/FormField';
import { Spinner } from '../../../ui/kit/Spinner';
import { getKeysWithNonEmptyValues, prepareAccountData, prepareAccountValidationData } from './accountData';
import { CreateAccountStageResult } from './CreateAccountStageResult';
import type { RegistrationFormStep } from './createStageSteps';
import { createStageSteps } from './createStageSteps';
import type { RegistrationFormConfiguration, RegistrationStage } from './formConfiguration';
import type { RegistrationCallbacks } from './registrationCallbacks';
import { useDraft } from './useDraft';
import { useRegistrationConsents } from './useRegistrationConsents';

interface Options extends Omit<RegistrationCallbacks, 'finishRegistration'> {
  readonly configuration: RegistrationFormConfiguration;
  readonly data: FormData;
  /** False for who has an account. */
  readonly isNeeded: boolean;
  readonly onSignedIn: () => Promise<void>;
}

const TAG = 'AccountCreation';

const { Email, Username, Password } = RegistrationFieldCode;

const mapUsernameFieldToEmail = (field: string) => (field === Username ? Email : field);

/** Creates the account and signs in to it, which takes two steps where the address has to be confirmed first. */
export function useAccountCreation({ configuration, data, isNeeded, onSignedIn, ...callbacks }: Options) {
  const { stages, emailAsUsername, autoActivationEnabled } = configuration;
  const { t } = useTranslation();
  const { setVolatileCredentials } = useAppContext();
  const { consents, answer, isMissing } = useRegistrationConsents(isNeeded, callbacks.onDeadEnd);
  /** Another try must not create it a second time. */
  const created = useRef<PasswordCredentials>(undefined);

  const { cancel, dropDraft } = useDraft({ stages, data, isNeeded, onClose: callbacks.onClose });

  const refuse = (error: unknown) =>
    refuseFields(error, t, 'registration.errors.', emailAsUsername ? mapUsernameFieldToEmail : undefined);

  /** An address is the viewer's own, but a name may be somebody else's: that is a matter of its field. */
  const isOwnAccount = (error: ValidationError, byEmail: string, byUsername: string) =>
    error.errors.some(({ errorCode }) => errorCode === byEmail || (emailAsUsername && errorCode === byUsername));

  /** For a `catch`: an account that the viewer has already leads to its sign-in. */
  const leadToOwnAccount = (error: unknown): false => {
    if (!(error instanceof ValidationError)) throw error;
    const isActive = isOwnAccount(
      error,
      ValidationErrorCode.ActiveAccountWithEmailExists,
      ValidationErrorCode.ActiveAccountWithUsernameExists,
    );
    const isInactive = isOwnAccount(
      error,
      ValidationErrorCode.InactiveAccountWithEmailExists,
      ValidationErrorCode.InactiveAccountWithUsernameExists,
    );
    if (!isActive && !isInactive) refuse(error);
    const address = String(data[Email] ?? '');
    // The sign-in is what comes next.
    dropDraft();
    setVolatileCredentials({ username: address });
    if (isActive) callbacks.onAccountAlreadyActive();
    else callbacks.onAccountAlreadyExist(address);
    return false;
  };

  const createSteps = ({ subSteps }: RegistrationStage, isLastStage: boolean): RegistrationFormStep[] => {
    const displayResult = isLastStage || !autoActivationEnabled;
    const usernameField = emailAsUsername ? Email : Username;
    const getUsername = () => String(data[usernameField] ?? '');

    const check = async (values: FormData) => {
      const username = getUsername();
      if (username && username === created.current?.username) return true;
      try {
        // Of its own step alone: where it is asked later, nobody could mend here that it is missing.
        const account = { ...prepareAccountValidationData(subSteps, values), username: values[usernameField] };
        await mw.customer.validate(account);
        return true;
      } catch (error) {
        return leadToOwnAccount(error);
      }
    };

    const create = async (credentials: PasswordCredentials) => {
      Log.debug(TAG, 'createAccount: filled inputs:', getKeysWithNonEmptyValues(data));
      const accountData = { ...prepareAccountData(subSteps, data), username: credentials.username };
      const userConsents = Object.fromEntries(
        [...(consents ?? [])].map(([{ name }, isAccepted]) => [name, isAccepted]),
      );
      try {
        await mw.customer.register({ accountData, userConsents });
      } catch (error) {
        // It exists also where an earlier request has created it, and only the answer was lost.
        return leadToOwnAccount(error);
      }
      created.current = credentials;
      dropDraft();
      // For the sign-in form, should the viewer go there before the address is confirmed.
      setVolatileCredentials(credentials);
      return true;
    };

    const submit = async () => {
      const username = getUsername();
      const credentials = { type: CredentialsType.Password, username, password: String(data[Password] ?? '') } as const;
      if (created.current?.username !== username && !(await create(credentials))) return false;
      return displayResult || signIn();
    };

    const opening = {
      nextDisabled: isMissing,
      children: consents && consents.size > 0 && (
        <FormConsentsSection consents={consents} onConsentSelectionChange={answer} />
      ),
    };
    const steps = createStageSteps({ subSteps, check, submit, opening, onCancel: cancel }, t);
    if (displayResult) {
      steps.push({
        back: 'nowhere',
        submit: signIn,
        render: ({ onNext }) => (
          <CreateAccountStageResult
            hasFurtherSteps={!isLastStage}
            autoActivation={autoActivationEnabled}
            username={created.current?.username ?? ''}
            onLogin={onNext}
          />
        ),
      });
    }
    return steps.map((step) => (consents ? step : { ...step, render: () => <Spinner /> }));
  };

  const signIn = async () => {
    if (!created.current) return false;
    try {
      await signInToNewAccount(created.current);
    } catch (error) {
      Log.error(TAG, 'Failed to perform autologin:', error);
      if (error instanceof AccountNotActivatedError) callbacks.onAccountAlreadyExist(error.username);
      else callbacks.onLoginError();
      return false;
    }
    await onSignedIn();
    return true;
  };

  return { createSteps, consents };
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
