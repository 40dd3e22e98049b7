/*
 * Shows the sub-step at stepIndex, an index that the caller owns and that changes through
 * changeStep. The values of all steps gather in one object, which is changed in place and goes to
 * onSubmit from the last step.
 */
import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { RegistrationSubStep } from '../../../model/account/registration';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { FormDefaultStepProps } from './FormDefaultStep';
import { FormDefaultStep } from './FormDefaultStep';
import type { FormData, FormStageProps, FormValue } from './formTypes';
import { createRegistrationFormFields } from './registrationFields';

interface Props
  extends FormStageProps,
    Pick<FormDefaultStepProps, 'onValidate' | 'onCancel' | 'nextDisabled' | 'fieldKeyErrorMapper' | 'children'> {
  readonly subSteps: readonly RegistrationSubStep[];
  readonly initialData: FormData;
  readonly isLastStage: boolean;
  /** With all that was typed. After it, the stage shows its result; without one, the caller moves on. */
  readonly onSubmit: (data: FormData) => Promise<void>;
  readonly renderResult?: (data: FormData) => ReactNode;
}

/** One step for each part of the operator's form. Whatever was typed is still there after Back and after a failure. */
export function RegistrationFormStage(props: Props) {
  const { subSteps, stepIndex, changeStep, setBackBlocked, renderResult, onSubmit, ...step } = props;
  const { t } = useTranslation();
  // A copy, so that typing does not write into the caller's initialData.
  const data = useLazyValue((): Record<string, FormValue> => ({ ...props.initialData }));
  // The result takes the index after the last step: with three sub-steps, 0 to 2 are forms, 2
  // submits and 3 is the result.
  const isResult = stepIndex === subSteps.length;
  const isSubmit = stepIndex === subSteps.length - 1;
  useEffect(() => setBackBlocked(isResult), [isResult, setBackBlocked]);
  if (isResult) return renderResult?.(data);

  return (
    <FormDefaultStep
      {...step}
      key={stepIndex}
      fields={createRegistrationFormFields(subSteps[stepIndex]?.fields ?? [], t)}
      data={data}
      errorPrefix="registration.errors"
      isSubmit={isSubmit && props.isLastStage}
      onValueChanged={(dataKey, value) => {
        // Sets no state and so causes no render here; later steps and onSubmit read the same
        // object.
        data[dataKey] = value;
      }}
      onNext={async () => {
        // When this rejects, changeStep is not reached and the stage stays at its last step.
        if (isSubmit) await onSubmit(data);
        if (!isSubmit || renderResult) changeStep(stepIndex + 1);
      }}
      onBack={stepIndex > 0 ? () => changeStep(stepIndex - 1) : undefined}
    />
  );
}
