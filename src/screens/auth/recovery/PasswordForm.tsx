import { isErrorOfType } from '../../../core/errors';
import { MWErrorType, ValidationErrorCode } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { Customer } from '../../../services/customer/Customer';
import { FormValidationError } from '../../../ui/frame/form/fields/rules';
import { FormDefaultStep } from '../../../ui/frame/form/steps/FormDefaultStep';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { newPassword } from '../registration/registrationFields';
import { useShortForm } from './useShortForm';

interface Props {
  readonly token?: string;
  readonly onSuccess: () => void;
  /** The link is no good, whatever is typed. */
  readonly onFail: (error?: unknown) => void;
  readonly onCancel: () => void;
}

const EMPTY = { password1: '', password2: '' };

export function PasswordForm({ token, onSuccess, onFail, onCancel }: Props) {
  const { t } = useTranslation();
  const form = useShortForm(EMPTY);
  const { data } = form;
  const field = { required: false, secure: true, inputProps: newPassword };

  const refuse = (errorCode: ValidationErrorCode) => new FormValidationError([{ errorCode }]);
  const checkMatch = async () => {
    if (data.password1 !== data.password2) throw refuse(ValidationErrorCode.ValuesDontMatch);
  };
  const setPassword = async () => {
    if (!token) return onFail();
    try {
      await Customer.setPassword(String(data.password1), token);
    } catch (error) {
      Log.error('PasswordResetScreen', 'Password reset request failed', error);
      if (isErrorOfType(error, MWErrorType.ValidationError)) throw refuse(ValidationErrorCode.Unknown);
      return onFail(error);
    }
    onSuccess();
  };

  return (
    <FormDefaultStep
      {...form}
      fields={[
        { ...field, dataKey: 'password1', title: t('resetPassword.newPassword') },
        { ...field, dataKey: 'password2', title: t('resetPassword.confirmNewPassword') },
      ]}
      submitLabel={t('common.ok', { postProcess: buttonTextPostProcessor })}
      describeErrors={([failure]) => {
        const isMismatch = failure?.errorCode === ValidationErrorCode.ValuesDontMatch;
        const text = t(`resetPassword.errors.password.${isMismatch ? 'valuesDontMatch' : 'invalidValue'}`);
        return { password1: text, password2: text };
      }}
      sharesErrors
      onValidate={checkMatch}
      onNext={setPassword}
      onCancel={onCancel}
    />
  );
}
