import type { PasswordCredentials } from '../../../backoffice/core/sso/credentials';
import { MWError } from '../../../core/errors';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { CredentialsLoginForm } from '../CredentialsLoginForm';
import { LoginPage } from '../LoginPage';
import { getErrorMessage, isInvalidCredentialsError, isInvalidUserCodeError } from '../loginErrors';

const { margins, inputs } = dimensions;

const styles = createStyles({
  icon: { alignItems: 'center', marginVertical: margins.large },
  text: { textAlign: 'center' },
  // As wide as the form.
  button: { marginHorizontal: inputs.focusBorder, width: 'auto' },
});

const transferSession = (credentials: PasswordCredentials) => mw.bo.transferSession(credentials);

/** Signs in another device, such as a television, by the code on its screen. Here nothing changes. */
export function SessionTransfer({ userCode }: { readonly userCode?: string }) {
  const { t } = useTranslation();
  const { backFromSessionTransfer } = useAppContext();
  const { callback: transfer, isLoading, isSuccess, resetState, ...outcome } = useAsyncCallback(transferSession);
  const error = outcome.error ? MWError.fromUnknown(outcome.error) : undefined;
  const isRefused = isInvalidCredentialsError(error) || isInvalidUserCodeError(error, true);

  if (isSuccess || (error && !isRefused)) {
    const family = isSuccess ? 'credentials.sessionTransfer.finished' : 'credentials.sessionTransfer.failed';
    return (
      // Its button leads back.
      <LoginPage testID="screen_credentials" showMobileHeader={false}>
        <View style={styles.icon}>
          <Icon type={isSuccess ? IconType.TransferFinished : IconType.ErrorLimitation} size={size(300, 200)} />
        </View>
        <ZorvanText textType={TextType.DialogTitle} style={styles.text}>
          {t(`${family}.title`)}
        </ZorvanText>
        <ZorvanText textType={TextType.TableCell} style={styles.text}>
          {t(`${family}.message`)}
        </ZorvanText>
        <FormButton testID="button_back" text={t('credentials.goBack')} onPress={backFromSessionTransfer} />
      </LoginPage>
    );
  }
  return (
    <LoginPage
      testID="screen_credentials"
      title={t('credentials.userCodeMessage.title')}
      subtitle={t(`credentials.userCodeMessage.${userCode ? 'confirmMessage' : 'enterMessage'}`)}
      errorMessage={getErrorMessage(error, t, true)}
    >
      <CredentialsLoginForm
        error={error}
        isBusy={isLoading}
        onSubmit={(credentials) => void transfer(credentials)}
        onTyped={resetState}
        transfer={{ userCode }}
      />
      <FormButton
        testID="button_cancel"
        text={t('credentials.cancel')}
        style={styles.button}
        onPress={backFromSessionTransfer}
      />
    </LoginPage>
  );
}
