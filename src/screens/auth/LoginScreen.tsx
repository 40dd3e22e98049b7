import { redirectCredentials } from '../../backoffice/core/sso/credentials';
import { mw } from '../../core/mw';
import { AuthenticationType } from '../../platform/appConfig';
import { usePopupPreload } from '../../ui/kit/modal/usePopupPreload';
import { CredentialsLoginForm } from './CredentialsLoginForm';
import { ExternalLoginButton } from './ExternalLoginButton';
import { LoginPage } from './LoginPage';
import { QRCodeLoginDetails, QRCodeOnlyLoginDetails } from './qrCode/QRCodeLoginDetails';

/** Offers the way of signing in that the operator has chosen. */
export function LoginScreen() {
  usePopupPreload(true);
  const { authenticationType, qrCodeAuthenticationEnabled } = mw.configuration;
  switch (authenticationType) {
    case AuthenticationType.QRCodeOnly:
      return (
        <LoginPage testID="screen_qrCodeOnlyLogin">
          <QRCodeOnlyLoginDetails />
        </LoginPage>
      );
    case AuthenticationType.ExternalDeepLink:
      return (
        <LoginPage testID="screen_deeplink">
          <ExternalLoginButton credentials={redirectCredentials} />
        </LoginPage>
      );
    case AuthenticationType.SerialNumber:
      return (
        <LoginPage testID="screen_hands_free_login">
          <ExternalLoginButton />
        </LoginPage>
      );
    default:
      return (
        <LoginPage testID="screen_login" aside={qrCodeAuthenticationEnabled && <QRCodeLoginDetails />}>
          <CredentialsLoginForm />
        </LoginPage>
      );
  }
}
