import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { RegistrationSubStep } from '../../../model/account/registration';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import type { FormData, FormStageProps, FormValue } from '../../../ui/frame/form/fields/FormField';
import { describeFieldErrors } from '../../../ui/frame/form/fields/rules';
import type { FormDefaultStepProps } from '../../../ui/frame/form/steps/FormDefaultStep';
import { FormDefaultStep } from '../../../ui/frame/form/steps/FormDefaultStep';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { createRegistrationFormFields } from './registrationFields';

interface Props
  extends FormStageProps,
    Pick<FormDefaultStepProps, 'onValidate' | 'onCancel' | 'nextDisabled' | 'children'> {
  readonly subSteps: readonly RegistrationSubStep[];
  readonly initialData: FormData;
  /** A field that the form doesn't have may stand for one that it has. */
  readonly fieldKeyErrorMapper?: (field: string) => string;
  readonly isLastStage: boolean;
  /** With all that was typed. After it, the stage shows its result; without one, the caller moves on. */
  readonly onSubmit: (data: FormData) => Promise<void>;
  readonly renderResult?: () => ReactNode;
  /** With what was typed until then. */
  readonly onLeave?: (data: FormData) => void;
}

/** One step for each part of the operator's form. Whatever was typed is still there after Back and after a failure. */
export function RegistrationFormStage(props: Props) {
  const { subSteps, stepIndex, changeStep, setBackBlocked, renderResult, onSubmit, ...step } = props;
  const { t } = useTranslation();
  const data = useLazyValue((): Record<string, FormValue> => ({ ...props.initialData }));
  useUnmountEffect(() => props.onLeave?.(data));
  const isResult = stepIndex === subSteps.length;
  const isSubmit = stepIndex === subSteps.length - 1;
  useEffect(() => setBackBlocked(isResult), [isResult, setBackBlocked]);
  if (isResult) return renderResult?.();

  return (
    <FormDefaultStep
      {...step}
      key={stepIndex}
      fields={createRegistrationFormFields(subSteps[stepIndex]?.fields ?? [], t)}
      data={data}
      describeErrors={(errors) => describeFieldErrors(errors, t, props.fieldKeyErrorMapper)}
      submitLabel={
        isSubmit && props.isLastStage ? t('common.submit', { postProcess: buttonTextPostProcessor }) : undefined
      }
      onValueChanged={(dataKey, value) => {
        data[dataKey] = value;
      }}
      onNext={async () => {
        if (isSubmit) {
          // What is sent can't be taken back: whoever left now would have an account without knowing it.
          setBackBlocked(true);
          await onSubmit(data).finally(() => setBackBlocked(false));
        }
        if (!isSubmit || renderResult) changeStep(stepIndex + 1);
      }}
      onBack={stepIndex > 0 ? () => changeStep(stepIndex - 1) : undefined}
    />
  );
}
