import { useState } from 'react';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import type { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { AuthenticationType } from '../../platform/appConfig';
import { isTV } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { laterScreen } from '../../ui/frame/laterScreen';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { useLaterCodePreload } from '../../ui/kit/modal/useLaterCodePreload';
import { CredentialsLoginBottomMenu, hasRegisterButton, isGuestBrowsingOffered } from './CredentialsLoginBottomMenu';
import { CredentialsLoginForm } from './CredentialsLoginForm';
import { LoginPage } from './LoginPage';
import { getErrorMessage } from './loginErrors';
import { OfflinePopup } from './OfflinePopup';
import { QRCodeLoginDetails, QRCodeOnlyLogin } from './qrCode/QRCodeLoginDetails';

const SessionTransfer = laterScreen(async () => (await import('./sessionTransfer/SessionTransfer')).SessionTransfer);
const DeepLinkLogin = laterScreen(async () => (await import('./DeepLinkLogin')).DeepLinkLogin);
const HandsFreeLogin = laterScreen(async () => (await import('./HandsFreeLogin')).HandsFreeLogin);

/** Offers the way of signing in that the operator has chosen, or signs in another device for which a link asks. */
export function LoginScreen() {
  useLaterCodePreload(true);
  // One that is chosen here has settings of its own.
  useEventListener(BackOfficeEvent.BackOfficeChanged, useForceUpdate().forceUpdate, mw.bo);
  const { isScreenFocused } = useIsScreenFocused();
  const { clearError } = useAppContext();
  const params = useRouteParams<AppRoutes.Credentials>() ?? {};

  // What was wrong has nothing to say to a later visit. At its mount the screen may be told of a failure before it.
  useChangeEffect(() => {
    if (!isScreenFocused) clearError();
  }, [isScreenFocused]);

  if (params.sessionTransferEnabled) return <SessionTransfer userCode={params.user_code} />;
  switch (mw.configuration.authenticationType) {
    case AuthenticationType.QRCodeOnly:
      // Not every sign-in has codes, whatever the settings say.
      return mw.configuration.qrCodeAuthenticationEnabled ? <QRCodeOnlyLogin /> : <CredentialsLogin />;
    case AuthenticationType.ExternalDeepLink:
      return <DeepLinkLogin authorizationCode={params.authorizationCode} />;
    case AuthenticationType.SerialNumber:
      return <HandsFreeLogin />;
    default:
      return <CredentialsLogin />;
  }
}

function CredentialsLogin() {
  const { t } = useTranslation();
  const { authError, isSigningIn, login, clearError, volatileCredentials } = useAppContext();
  const { isScreenFocused } = useIsScreenFocused();
  // The form for a new account, above this one, may find out who has one already.
  const name = volatileCredentials?.username;
  const [known, setKnown] = useState({ name, formKey: 0 });
  // A name that was refused here stands in the form already.
  if (known.name !== name) setKnown({ name, formKey: known.formKey + (isScreenFocused ? 0 : 1) });
  const hasCode = mw.configuration.qrCodeAuthenticationEnabled;
  return (
    <LoginPage
      testID="screen_login"
      errorMessage={getErrorMessage(authError, t)}
      aside={hasCode && <QRCodeLoginDetails />}
      menu={
        <CredentialsLoginBottomMenu
          hasDivider={!hasCode}
          registrationEnabled={hasRegisterButton()}
          browseWithoutAccountEnabled={isGuestBrowsingOffered()}
        />
      }
      onInternalFocusUpdate={isTV ? clearError : undefined}
      showLiveChat
    >
      <CredentialsLoginForm
        key={known.formKey}
        error={authError}
        isBusy={isSigningIn}
        onSubmit={(credentials) => void login(credentials)}
        onTyped={clearError}
      />
      <OfflinePopup />
    </LoginPage>
  );
}
