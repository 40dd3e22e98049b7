import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import { Customer } from '../../../services/customer/Customer';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { RefusedEntriesError } from '../../../ui/frame/form/fields/rules';
import { verbatim } from '../../../ui/frame/form/fields/verbatim';
import { ShortForm } from '../../../ui/frame/form/steps/ShortForm';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';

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
  const data = useLazyValue(() => ({ [FIELD]: emailOrUsername }));

  const sendLink = async () => {
    const name = data[FIELD];
    try {
      await Customer.resetPassword(name);
    } catch (error) {
      Log.error('PasswordResetTriggerScreen', 'The link was not sent', error);
      const reason = isErrorOfType(error, MWErrorType.HttpNotFound) ? 'accountDoesntExist' : 'unknown';
      throw new RefusedEntriesError({ [FIELD]: t(`resetPassword.errors.emailOrUsername.${reason}`) });
    }
    onSuccess(name);
    return true;
  };

  return (
    <ShortForm
      fields={[{ dataKey: FIELD, title: t('resetPassword.username'), inputProps }]}
      data={data}
      submitLabel={t('resetPassword.recoverPassword', { postProcess: buttonTextPostProcessor })}
      onSubmit={sendLink}
      // Each stands beside the field.
      onFailure={doNothing}
      onCancel={onCancel}
    />
  );
}
