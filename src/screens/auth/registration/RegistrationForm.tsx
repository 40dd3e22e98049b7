import { useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { AccountData } from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';
import { isCustomerSignedIn } from '../../../services/customer/isCustomerSignedIn';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import type { ConsentStates } from '../../../ui/frame/form/fields/FormConsentsSection';
import type { FormStage } from '../../../ui/frame/form/fields/FormField';
import { Form } from '../../../ui/frame/form/steps/Form';
import { ScreenPlaceholder } from '../../../ui/frame/ScreenPlaceholder';
import { findIncompleteStep } from './accountData';
import { CreateAccountStage } from './CreateAccountStage';
import type { RegistrationFormConfiguration, RegistrationStage } from './formConfiguration';
import type { RegistrationCallbacks } from './registrationCallbacks';
import { UpdateAccountStage } from './UpdateAccountStage';

interface Props extends RegistrationCallbacks {
  readonly configuration: RegistrationFormConfiguration;
  /** What a link has brought along for a new account. */
  readonly known: AccountData;
  readonly onBackButtonPressed: () => boolean;
}

interface Progress {
  readonly stageIndex: number;
  readonly initialStep?: number;
  /** From the moment on in which it is signed in. */
  readonly account?: AccountData;
}

const { CreateAccount, UpdateAccount } = RegistrationStepAction;

/** Leads a new viewer through the operator's stages, or one who has left half-way to what is still missing. */
export function RegistrationForm({ configuration, known, onBackButtonPressed, ...callbacks }: Props) {
  const { stages, autoActivationEnabled } = configuration;
  const { finishRegistration } = callbacks;
  const { t } = useTranslation();
  const safeAwait = useSafeAwait();
  const [progress, setProgress] = useState<Progress | undefined>(() =>
    isCustomerSignedIn() ? undefined : { stageIndex: 0 },
  );
  const consents = useRef<ConsentStates>(undefined);

  const loadAccount = async (onFailed: (error: unknown) => void) => {
    try {
      return await safeAwait(mw.customer.getAccount());
    } catch (error) {
      Log.error('RegistrationForm', 'Error loading account:', error);
      onFailed(error);
      throw error;
    }
  };

  useEffectOnce(() => {
    if (progress) return;
    const resume = async () => {
      const account = await loadAccount(callbacks.onDeadEnd);
      const place = findMissing(stages, account);
      if (place) setProgress({ ...place, account });
      else await finishRegistration();
    };
    resume().catch((error: unknown) => Log.info('RegistrationForm', 'The registration was not resumed', error));
  });

  const onNextStage = async (stageIndex: number, account?: AccountData) => {
    if (stageIndex < stages.length) setProgress({ stageIndex, account });
    else await finishRegistration(consents.current);
  };

  const toFormStage = (stage: RegistrationStage, index: number): FormStage => {
    const { action, subSteps } = stage;
    const isLastStage = index === stages.length - 1;
    const displayResult = isLastStage || (action === CreateAccount && !autoActivationEnabled);
    const initialStep = index === progress?.stageIndex ? progress.initialStep : undefined;
    return {
      steps: subSteps.length + Number(displayResult),
      initialStep,
      render: (props) =>
        action === CreateAccount ? (
          <CreateAccountStage
            {...callbacks}
            {...props}
            formConfiguration={configuration}
            stage={stage}
            isLastStage={isLastStage}
            displayResult={displayResult}
            known={known}
            onLoginSuccess={async (states) => {
              consents.current = states;
              const account = isLastStage ? undefined : await loadAccount(callbacks.onUnexpectedError);
              await onNextStage(index + 1, account);
            }}
          />
        ) : (
          <UpdateAccountStage
            {...callbacks}
            {...props}
            stage={stage}
            isLastStage={isLastStage}
            account={progress?.account ?? {}}
            onNextStage={() => onNextStage(index + 1, progress?.account)}
          />
        ),
    };
  };

  if (!progress) return <ScreenPlaceholder />;
  const { gtmEventNamePrefix } = mw.configuration;
  const gtmEventNames = stages.flatMap(({ subSteps }) =>
    subSteps.map(({ id }, index) => gtmEventNamePrefix + (id || `screen${index + 1}`)),
  );
  return (
    <Form
      formConfig={{ stages: stages.map(toFormStage), gtmEventNames }}
      stageIndex={progress.stageIndex}
      title={t('registration.registration')}
      onBackButtonPressed={onBackButtonPressed}
    />
  );
}

/** Nothing when the account is complete. */
function findMissing(stages: readonly RegistrationStage[], account: AccountData): Progress | undefined {
  for (const [stageIndex, { action, subSteps }] of stages.entries()) {
    const initialStep = action === UpdateAccount ? findIncompleteStep(subSteps, account) : -1;
    if (initialStep >= 0) return { stageIndex, initialStep };
  }
  return undefined;
}
