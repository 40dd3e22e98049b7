import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { AccountDeletionErrorCode } from '../../../model/account/AccountDeletionErrorCode';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { RefusedEntriesError } from '../../../ui/frame/form/fields/rules';
import type { FormStep } from '../../../ui/frame/form/steps/FormStep';
import { useFormSteps } from '../../../ui/frame/form/steps/useFormSteps';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';
import { AccountWizard } from './AccountWizard';
import { CodeStep, createCodeField } from './CodeStep';
import { tellDeletionRefusal } from './tellDeletionRefusal';

interface Props {
  /** To which a code has been sent. */
  readonly email: string;
  /** It ends with the account. */
  readonly hasSubscription?: boolean;
  readonly onCancel: () => void;
}

const TEXTS = 'settings.accountDeletion';

export function AccountDeletionWizard({ email, hasSubscription, onCancel }: Props) {
  const { t } = useTranslation();
  const { forceRelogin } = useAppContext();
  const safeAwait = useSafeAwait();
  const data = useLazyValue(() => ({ code: '' }));

  const deleteAccount = async () => {
    try {
      await mw.customer.work.run((work) => work.deleteAccount(data.code));
    } catch (error) {
      if (MWError.cast(error)?.code !== AccountDeletionErrorCode.VerificationCodeInvalid) throw error;
      throw new RefusedEntriesError({ code: t(`${TEXTS}.error.verificationCodeInvalid`) });
    }
    return true;
  };
  const resendCode = async () => {
    try {
      await safeAwait(mw.customer.work.run((work) => work.requestAccountDelete()));
      showToast({ icon: IconType.CheckGreen, message: t(`${TEXTS}.emailConfirmation.resendInfo`) });
    } catch (error) {
      tell(error);
    }
  };
  const tell = (error: unknown) => {
    Log.error('AccountDeletion', 'The account was not deleted', error);
    void tellDeletionRefusal(error);
  };

  const steps: readonly FormStep[] = [
    {
      fields: [createCodeField(t)],
      submit: deleteAccount,
      render: (frame) => (
        <CodeStep
          {...frame}
          resendPrompt={t(`${TEXTS}.emailConfirmation.additionalInfo`)}
          resendLabel={t(`${TEXTS}.emailConfirmation.resendCode`)}
          onResend={resendCode}
          onCancel={onCancel}
        />
      ),
    },
    {
      back: 'nowhere',
      render: () => (
        <StageResult
          title={t(`${TEXTS}.result.title`)}
          message={t(`${TEXTS}.result.message`)}
          buttonText={t('common.close', { postProcess: buttonTextPostProcessor })}
          // Also where the operator lets nobody sign out: there is nothing left to be signed in to.
          onButtonPress={async () => forceRelogin()}
        />
      ),
    },
  ];
  const { stepIndex, content } = useFormSteps({ steps, data, onLeave: onCancel, onFailure: tell });
  const minutes = mw.configuration.accountDeletionVerificationCodeExpirationTime;
  const isDeleted = stepIndex > 0;
  const question = [
    t(`${TEXTS}.emailConfirmation.enterCode`, { email, minutes }),
    hasSubscription && t(`${TEXTS}.emailConfirmation.subscriptionEnds`),
  ];
  return (
    <AccountWizard
      testID="modal_account_deletion"
      title={t(isDeleted ? `${TEXTS}.deleteAccount` : `${TEXTS}.emailConfirmation.verifyEmail`)}
      message={isDeleted ? undefined : question.filter(Boolean).join('\n\n')}
      isDone={isDeleted}
      stepIndex={stepIndex}
    >
      {content}
    </AccountWizard>
  );
}
