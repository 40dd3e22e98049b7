import { isErrorOfType } from '../../../core/errors';
import { MWErrorType, ValidationErrorCode } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { doNothingAsync } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import { Customer } from '../../../services/customer/Customer';
import { FormValidationError } from '../../../ui/frame/form/fields/rules';
import { FormDefaultStep } from '../../../ui/frame/form/steps/FormDefaultStep';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { verbatim } from '../registration/registrationFields';
import { useShortForm } from './useShortForm';

interface Props {
  readonly emailOrUsername: string;
  /** With what the link was sent to. */
  readonly onSuccess: (emailOrUsername: string) => void;
  readonly onCancel: () => void;
}

const FIELD = 'emailOrUsername';

const inputProps = { ...verbatim, inputMode: 'email', autoComplete: 'username' } as const;

export function PasswordResetTriggerScreenForm({ emailOrUsername, onSuccess, onCancel }: Props) {
  const { t } = useTranslation();
  const form = useShortForm({ [FIELD]: emailOrUsername });

  const sendLink = async () => {
    const name = String(form.data[FIELD]);
    try {
      await Customer.resetPassword(name);
    } catch (error) {
      Log.error('PasswordResetTriggerScreen', 'The link was not sent', error);
      const isUnknown = isErrorOfType(error, MWErrorType.HttpNotFound);
      throw new FormValidationError([
        { field: FIELD, errorCode: isUnknown ? 'accountDoesntExist' : ValidationErrorCode.Unknown },
      ]);
    }
    onSuccess(name);
  };

  return (
    <FormDefaultStep
      {...form}
      fields={[{ dataKey: FIELD, title: t('resetPassword.username'), required: false, inputProps }]}
      submitLabel={t('resetPassword.recoverPassword', { postProcess: buttonTextPostProcessor })}
      describeErrors={([failure]) => ({
        [FIELD]: t(
          failure?.errorCode === ValidationErrorCode.Unknown
            ? 'resetPassword.errors.emailOrUsername.unknown'
            : 'resetPassword.errors.emailOrUsername.accountDoesntExist',
        ),
      })}
      onValidate={doNothingAsync}
      onNext={sendLink}
      onCancel={onCancel}
    />
  );
}
