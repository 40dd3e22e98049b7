import { StackActions } from '@react-navigation/core';
import { useState } from 'react';
import { AppRoutes } from '../../../core/AppRoutes';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import { isCustomerSignedIn } from '../../../services/customer/isCustomerSignedIn';
import { FormPage, formScreenProps } from '../../../ui/frame/form/steps/FormPage';
import { openHome, openSignIn } from '../../../ui/frame/navigation/destinations';
import { useNavigation, useRouteParams } from '../../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../../ui/frame/screen/ZorvanScreenContainer';
import { buttonTextPostProcessor } from '../../../ui/kit/buttons/FormButton';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { PasswordForm } from './PasswordForm';

type Outcome = { readonly isChanged: true } | { readonly isChanged: false; readonly error?: unknown };

/** Opened by the link in the mail, whose token allows one change. */
export function PasswordResetScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { token } = useRouteParams<AppRoutes.PasswordReset>() ?? {};
  const [outcome, setOutcome] = useState<Outcome>();
  const leave = () => (isCustomerSignedIn() ? openHome(navigation) : openSignIn(navigation));

  return (
    <ZorvanScreenContainer {...formScreenProps} testID="screen_password_reset">
      <FormPage title={t('resetPassword.screenTitle')} isTitleUnderlined>
        {outcome ? (
          <PasswordResetSummary outcome={outcome} onContinue={leave} />
        ) : (
          <PasswordForm
            token={token}
            onSuccess={() => setOutcome({ isChanged: true })}
            onFail={(error) => setOutcome({ isChanged: false, error })}
            onCancel={leave}
          />
        )}
      </FormPage>
    </ZorvanScreenContainer>
  );
}

function PasswordResetSummary(props: { readonly outcome: Outcome; readonly onContinue: () => void }) {
  const { outcome, onContinue } = props;
  const { t } = useTranslation();
  const navigation = useNavigation();
  const label = { postProcess: buttonTextPostProcessor };

  if (!outcome.isChanged) {
    const reason = isErrorOfType(outcome.error, MWErrorType.HttpUnauthorized) ? 'expired' : 'invalid';
    return (
      <StageResult
        success={false}
        title={t(`resetPassword.errors.token.${reason}.title`)}
        message={t(`resetPassword.errors.token.${reason}.message`)}
        buttonText={t('resetPassword.resetPassword', label)}
        // Back must not lead to the link that is of no use.
        onButtonPress={async () => navigation.dispatch(StackActions.replace(AppRoutes.PasswordResetTriggerScreen, {}))}
      />
    );
  }
  // Where the operator wants the installed application to be used, this page leads nowhere.
  const isForInstalledApp = isMobile && mw.configuration.blockedMobileWebApp;
  const result = isForInstalledApp ? 'proceedInApp' : 'resetSuccess';
  return (
    <StageResult
      title={t(`resetPassword.${result}.title`)}
      message={t(`resetPassword.${result}.message`)}
      buttonText={isForInstalledApp ? undefined : t('common.continue', label)}
      onButtonPress={async () => onContinue()}
    />
  );
}
