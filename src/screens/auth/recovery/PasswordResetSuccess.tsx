import { MWError } from '../../../core/errors';
import { padTimeWithZeroes, SECONDS_IN_MINUTE } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { Customer } from '../../../services/customer/Customer';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useCountdown } from '../../../ui/foundation/hooks/useCountdown';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { buttonTextPostProcessor, FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { useErrorPopup } from '../../../ui/kit/modal/useErrorPopup';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  /** To which the link was sent. */
  readonly emailOrUsername: string;
  readonly onLogin: () => void;
}

/** Between one mail that was sent again and the next. */
const COOLDOWN_S = 60;

const { margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ resetPassword }) =>
  createStyles({
    prompt: { marginTop: margins.xxLarge, textAlign: 'center', color: resetPassword.label },
    cooldown: isBigScreen
      ? { flexDirection: 'row', justifyContent: 'center', alignItems: 'baseline', marginTop: margins.medium }
      : { alignItems: 'center', marginTop: margins.medium },
    cooldownText: { color: resetPassword.fadedLabel },
    clock: { marginHorizontal: margins.small, color: resetPassword.label },
  }),
);

export function PasswordResetSuccess({ emailOrUsername, onLogin }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <StageResult
      hasPicture={false}
      title={t('resetPassword.linkSentTitle')}
      message={t('resetPassword.linkSentMessage')}
      buttonText={t('common.login', { postProcess: buttonTextPostProcessor })}
      onButtonPress={async () => onLogin()}
    >
      <ZorvanText textType={TextType.ResetPasswordTriggerRetryMessage} style={styles.prompt}>
        {t('resetPassword.linkResendPrompt')}
      </ZorvanText>
      <ResendLinkAction emailOrUsername={emailOrUsername} />
    </StageResult>
  );
}

function ResendLinkAction({ emailOrUsername }: Pick<Props, 'emailOrUsername'>) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { count, counting, startCounting } = useCountdown();
  const { error, showError, onCloseErrorPopup } = useErrorPopup();

  const resend = async () => {
    try {
      await Customer.resetPassword(emailOrUsername);
    } catch (failure) {
      showError({
        mwError: MWError.fromUnknown(failure),
        message: t('resetPassword.errors.emailOrUsername.unexpectedError'),
      });
      return;
    }
    startCounting(COOLDOWN_S);
  };

  return (
    <>
      <FormAsyncButton
        testID="button_resend_link"
        text={t('resetPassword.linkResend', { postProcess: buttonTextPostProcessor })}
        disabled={counting}
        onPress={resend}
      />
      {counting && (
        <View style={styles.cooldown}>
          <ZorvanText textType={TextType.ResetPasswordTriggerUnavailableMessage} style={styles.cooldownText}>
            {t('resetPassword.resendAvailableIn')}
          </ZorvanText>
          <ZorvanText textType={TextType.Title1} style={styles.clock}>
            {`${padTimeWithZeroes(Math.floor(count / SECONDS_IN_MINUTE))}:${padTimeWithZeroes(count % SECONDS_IN_MINUTE)}`}
          </ZorvanText>
        </View>
      )}
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </>
  );
}
