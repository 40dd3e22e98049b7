import { useState } from 'react';
import type { AppRoutes } from '../../../core/AppRoutes';
import { useTranslation } from '../../../i18n/useTranslation';
import { FormPage, formScreenProps } from '../../../ui/frame/form/steps/FormPage';
import { useNavigation, useRouteParams } from '../../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../../ui/frame/screen/ZorvanScreenContainer';
import { PasswordResetSuccess } from './PasswordResetSuccess';
import { PasswordResetTriggerScreenForm } from './PasswordResetTriggerScreenForm';

/** For a viewer who has forgotten the password: a mail leads on. */
export function PasswordResetTriggerScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { username = '' } = useRouteParams<AppRoutes.PasswordResetTriggerScreen>() ?? {};
  const [sentTo, setSentTo] = useState<string>();
  const exit = () => navigation.goBack();
  return (
    <ZorvanScreenContainer {...formScreenProps} testID="screen_password_reset_trigger" showLiveChat>
      <FormPage title={t('resetPassword.screenTitle')} isTitleUnderlined>
        {sentTo === undefined ? (
          <PasswordResetTriggerScreenForm emailOrUsername={username} onSuccess={setSentTo} onCancel={exit} />
        ) : (
          <PasswordResetSuccess emailOrUsername={sentTo} onLogin={exit} />
        )}
      </FormPage>
    </ZorvanScreenContainer>
  );
}
