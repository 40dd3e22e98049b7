import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import { refuseFields } from '../../../ui/frame/form/fields/describeFieldErrors';
import type { FormData } from '../../../ui/frame/form/fields/FormField';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { getKeysWithNonEmptyValues, prepareAccountData, prepareAccountValidationData } from './accountData';
import type { RegistrationFormStep } from './createStageSteps';
import { createStageSteps } from './createStageSteps';
import type { RegistrationStage } from './formConfiguration';

interface Options {
  readonly stage: RegistrationStage;
  readonly isLastStage: boolean;
  readonly data: FormData;
  readonly onCancel: () => void;
  readonly finish: () => Promise<void>;
}

/** They complete an account that is signed in. */
export function createUpdateSteps(
  { stage, isLastStage, data, finish, onCancel }: Options,
  t: Translate,
): RegistrationFormStep[] {
  const { subSteps } = stage;
  const refuse = (error: unknown) => refuseFields(error, t, 'registration.errors.');

  const check = async (values: FormData) => {
    await mw.customer.validate(prepareAccountValidationData(subSteps, values)).catch(refuse);
    return true;
  };
  const submit = async () => {
    Log.info('Registration', 'Updating account, filled inputs:', getKeysWithNonEmptyValues(data));
    await mw.customer.update(prepareAccountData(subSteps, data)).catch(refuse);
    return true;
  };

  const steps = createStageSteps({ subSteps, check, submit, onCancel }, t);
  if (!isLastStage) return steps;
  const result: RegistrationFormStep = {
    back: 'nowhere',
    submit: async () => {
      await finish();
      return true;
    },
    render: ({ onNext }) => (
      <StageResult
        title={t('registration.updateResult.success.title')}
        message={t('registration.updateResult.success.message')}
        buttonText={t('registration.updateResult.success.startWatching', { postProcess: buttonTextPostProcessor })}
        onButtonPress={onNext}
      />
    ),
  };
  return [...steps, result];
}
