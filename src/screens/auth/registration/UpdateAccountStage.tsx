import { ValidationError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { AccountData } from '../../../model/account/registration';
import type { FormData, FormStageProps } from '../../../ui/frame/form/fields/FormField';
import { FormValidationError } from '../../../ui/frame/form/fields/rules';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import {
  getKeysWithNonEmptyValues,
  prepareAccountData,
  prepareAccountValidationData,
  prepareFormConfigData,
} from './accountData';
import type { RegistrationStage } from './formConfiguration';
import { RegistrationFormStage } from './RegistrationFormStage';
import type { RegistrationCallbacks } from './registrationCallbacks';

interface Props extends FormStageProps, Pick<RegistrationCallbacks, 'onUnexpectedError' | 'onClose'> {
  readonly stage: RegistrationStage;
  readonly account: AccountData;
  readonly isLastStage: boolean;
  readonly onNextStage: () => Promise<void>;
}

/** Completes an account that is signed in. */
export function UpdateAccountStage({ stage, account, isLastStage, onNextStage, ...props }: Props) {
  const { t } = useTranslation();
  const { subSteps } = stage;

  const tell = (error: unknown): never => {
    props.onUnexpectedError(error);
    throw error;
  };
  const validate = async (values: FormData) => {
    try {
      await mw.customer.validate(prepareAccountValidationData(subSteps, values));
    } catch (error) {
      if (error instanceof ValidationError) throw new FormValidationError(error.errors);
      tell(error);
    }
  };
  const submit = async (data: FormData) => {
    Log.info('UpdateAccountStage', 'Updating account, filled inputs:', getKeysWithNonEmptyValues(data));
    await mw.customer.update(prepareAccountData(subSteps, data)).catch(tell);
    if (!isLastStage) await onNextStage();
  };
  const result = () => (
    <StageResult
      title={t('registration.updateResult.success.title')}
      message={t('registration.updateResult.success.message')}
      buttonText={t('registration.updateResult.success.startWatching', { postProcess: buttonTextPostProcessor })}
      onButtonPress={onNextStage}
    />
  );
  return (
    <RegistrationFormStage
      {...props}
      subSteps={subSteps}
      isLastStage={isLastStage}
      initialData={prepareFormConfigData(subSteps, account)}
      onCancel={props.onClose}
      onValidate={validate}
      onSubmit={submit}
      renderResult={isLastStage ? result : undefined}
    />
  );
}
