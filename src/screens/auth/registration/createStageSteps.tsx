import type { ComponentProps } from 'react';
import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import type { RegistrationSubStep } from '../../../model/account/registration';
import { FieldsStep } from '../../../ui/frame/form/steps/FieldsStep';
import type { FormStep } from '../../../ui/frame/form/steps/FormStep';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { createRegistrationFormFields } from './registrationFields';

export interface RegistrationFormStep extends FormStep {
  /** What the operator's statistics call it. */
  readonly eventName?: string;
  /** Shows more than fields. */
  readonly isWide?: boolean;
}

interface Options extends Required<Pick<FormStep, 'check' | 'submit'>> {
  readonly subSteps: readonly RegistrationSubStep[];
  readonly onCancel: () => void;
  /** What else the first step asks. */
  readonly opening?: Pick<ComponentProps<typeof FieldsStep>, 'children' | 'nextDisabled'>;
}

/** One step for each part of the operator's form. Back never returns to a stage that is done. */
export function createStageSteps(stage: Options, t: Translate): RegistrationFormStep[] {
  const { subSteps, check, submit, onCancel, opening } = stage;
  return subSteps.map(({ id, fields }, index) => {
    const isSubmit = index === subSteps.length - 1;
    return {
      eventName: mw.configuration.gtmEventNamePrefix + (id || `screen${index + 1}`),
      fields: createRegistrationFormFields(fields, t),
      check,
      submit: isSubmit ? submit : undefined,
      back: index === 0 ? 'out' : undefined,
      render: (frame) => (
        <FieldsStep
          {...frame}
          {...(index === 0 && opening)}
          submitLabel={isSubmit ? t('common.submit', { postProcess: buttonTextPostProcessor }) : undefined}
          onCancel={onCancel}
        />
      ),
    };
  });
}
