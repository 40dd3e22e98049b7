import { useEffect, useRef, useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { AccountData } from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';
import { platformServices } from '../../../platform/platformServices';
import { isCustomerSignedIn } from '../../../services/customer/isCustomerSignedIn';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import type { FormValue } from '../../../ui/frame/form/fields/FormField';
import { FormPage } from '../../../ui/frame/form/steps/FormPage';
import { useFormSteps } from '../../../ui/frame/form/steps/useFormSteps';
import type { CheckoutReturnParams } from '../../../ui/frame/navigation/AppRouteParams';
import { ScreenPlaceholder } from '../../../ui/frame/ScreenPlaceholder';
import { useLoginAreaBackPressCapture } from '../../../ui/frame/useLoginAreaBackPressCapture';
import { ProgressTracker } from '../../../ui/kit/controls/ProgressTracker';
import { findIncompleteStep, prepareFormConfigData } from './accountData';
import { createPackageStep } from './createPackageStep';
import type { RegistrationFormStep } from './createStageSteps';
import { createUpdateSteps } from './createUpdateSteps';
import type { RegistrationFormConfiguration, RegistrationStage } from './formConfiguration';
import type { RegistrationCallbacks } from './registrationCallbacks';
import { getDraft } from './registrationDraft';
import { useAccountCreation } from './useAccountCreation';

interface Props extends RegistrationCallbacks {
  readonly configuration: RegistrationFormConfiguration;
  /** What a link has brought along for a new account, or a provider's page for one that is being paid. */
  readonly known: AccountData & CheckoutReturnParams;
  readonly onBackButtonPressed: () => void;
}

/** Where somebody goes on who has an account already. */
interface Resumption {
  readonly stageIndex: number;
  readonly step: number;
  readonly account: AccountData;
}

const { CreateAccount, UpdateAccount, SelectPackage } = RegistrationStepAction;

/** Leads a new viewer through the operator's stages, or one who has left half-way to what is still missing. */
export function RegistrationForm(props: Props) {
  const { configuration, finishRegistration, onDeadEnd } = props;
  const safeAwait = useSafeAwait();
  const isNew = useLazyValue(() => !isCustomerSignedIn());
  const [resumption, setResumption] = useState<Resumption>();

  useEffectOnce(() => {
    if (isNew) return;
    const resume = async () => {
      const account = await safeAwait(mw.customer.getAccount());
      const place = findMissing(configuration.stages, account);
      if (place) setResumption({ ...place, account });
      else await finishRegistration();
    };
    resume().catch(onDeadEnd);
  });

  if (!isNew && !resumption) return <ScreenPlaceholder />;
  return <RegistrationSteps {...props} resumption={resumption} />;
}

/** Nothing when the account is complete. */
function findMissing(stages: readonly RegistrationStage[], account: AccountData) {
  for (const [stageIndex, { action, subSteps }] of stages.entries()) {
    // Whether it has been paid for already, that stage finds out itself.
    if (action === SelectPackage) return { stageIndex, step: 0 };
    const isFollowed = stageIndex < stages.length - 1;
    const step = action === UpdateAccount ? findIncompleteStep(subSteps, account, isFollowed) : -1;
    if (step >= 0) return { stageIndex, step };
  }
  return undefined;
}

function RegistrationSteps(props: Props & { readonly resumption?: Resumption }) {
  const { configuration, known, resumption, onBackButtonPressed, finishRegistration, ...callbacks } = props;
  const { stages } = configuration;
  const { t } = useTranslation();
  const safeAwait = useSafeAwait();
  const data = useLazyValue(
    (): Record<string, FormValue> =>
      resumption
        ? readFields(stages, UpdateAccount, resumption.account)
        : { ...readFields(stages, CreateAccount, known), ...getDraft() },
  );

  const onSignedIn = async () => {
    if (stages.every(({ action }) => action === CreateAccount)) return finish();
    Object.assign(data, readFields(stages, UpdateAccount, await safeAwait(mw.customer.getAccount())));
  };
  const isNeeded = !resumption;
  const { createSteps, consents } = useAccountCreation({
    ...callbacks,
    configuration,
    data,
    isNeeded,
    onSignedIn,
  });
  const finish = () => finishRegistration(consents);

  const stepsOfStages = stages.map((stage, index) => {
    const isLastStage = index === stages.length - 1;
    if (stage.action === CreateAccount) return createSteps(stage, isLastStage);
    if (stage.action === SelectPackage) return createPackageStep({ ...callbacks, returned: known, finish });
    return createUpdateSteps({ stage, isLastStage, data, finish, onCancel: onBackButtonPressed }, t);
  });
  const steps = stepsOfStages.flat();
  const { stepIndex, onBack, content } = useFormSteps({
    steps,
    data,
    initialStep: resumption && stepsOfStages.slice(0, resumption.stageIndex).flat().length + resumption.step,
    onLeave: onBackButtonPressed,
    onFailure: callbacks.onUnexpectedError,
  });
  useStepEvents(stepIndex, steps);
  useLoginAreaBackPressCapture(() => {
    onBack();
    return true;
  });

  const hasProgress = steps.length > 1;
  return (
    <FormPage
      title={hasProgress ? t('registration.registration') : undefined}
      stepIndex={stepIndex}
      isWide={steps[stepIndex]?.isWide}
      progress={hasProgress && <ProgressTracker currentStep={stepIndex} numberOfSteps={steps.length} />}
    >
      {content}
    </FormPage>
  );
}

function readFields(stages: readonly RegistrationStage[], action: RegistrationStage['action'], account: AccountData) {
  const subSteps = stages.filter((stage) => stage.action === action).flatMap((stage) => stage.subSteps);
  return prepareFormConfigData(subSteps, account);
}

/** Tells the operator's statistics of each step that is reached, and not again after Back. */
function useStepEvents(stepIndex: number, steps: readonly RegistrationFormStep[]): void {
  const furthest = useRef(-1);
  const name = steps[stepIndex]?.eventName;
  useEffect(() => {
    if (stepIndex <= furthest.current) return;
    furthest.current = stepIndex;
    // Whoever comes back to finish has been counted at the first step before.
    const isCounted = stepIndex === 0 && mw.bo.isLoggedIntoAnIncompleteAccount();
    if (name && !isCounted) platformServices.tagManager?.sendGTMEvent(name);
  }, [stepIndex, name]);
}
