import { useEffect } from 'react';
import { CredentialsType } from '../../backoffice/core/sso/CredentialsType';
import { redirectCredentials } from '../../backoffice/core/sso/credentials';
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { CredentialsLoginBottomMenu, isGuestBrowsingOffered } from './CredentialsLoginBottomMenu';
import { LoginPage } from './LoginPage';
import { getErrorMessage } from './loginErrors';
import { OfflinePopup } from './OfflinePopup';
import { useLoginPoster } from './poster/Poster';

/** The viewer signs in on the operator's own page, which leads back by a link with a code. */
export function DeepLinkLogin({ authorizationCode }: { readonly authorizationCode?: string }) {
  const { t } = useTranslation();
  const { authError, isSigningIn, login } = useAppContext();
  const poster = useLoginPoster();

  useEffect(() => {
    if (!authorizationCode) return;
    void login({ type: CredentialsType.AuthenticationCode, authenticationCode: authorizationCode });
  }, [authorizationCode, login]);

  return (
    <LoginPage testID="screen_deeplink" errorMessage={getErrorMessage(authError, t)} poster={poster}>
      <FormButton
        positive
        testID="button_login"
        text={t('common.signUpSignIn')}
        loading={isSigningIn}
        onPress={() => void login(redirectCredentials)}
      />
      <CredentialsLoginBottomMenu browseWithoutAccountEnabled={isGuestBrowsingOffered()} />
      <OfflinePopup />
    </LoginPage>
  );
}
