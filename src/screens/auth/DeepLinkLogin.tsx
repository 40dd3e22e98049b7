import { useEffect } from 'react';
import { CredentialsType, redirectCredentials } from '../../backoffice/core/sso/credentials';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { CredentialsLoginBottomMenu, isGuestBrowsingOffered } from './CredentialsLoginBottomMenu';
import { LoginPage } from './LoginPage';
import { getErrorMessage } from './loginErrors';
import { OfflinePopup } from './OfflinePopup';
import { Poster, usePosterUrl } from './poster/Poster';

/** The viewer signs in on the operator's own page, which leads back by a link with a code. */
export function DeepLinkLogin({ authorizationCode }: { readonly authorizationCode?: string }) {
  const { t } = useTranslation();
  const { authError, isSigningIn, login } = useAppContext();
  const { data: page } = useAsyncRequest(() => mw.cms.getExternalLoginPage());
  const posterUrl = usePosterUrl(page?.images);

  useEffect(() => {
    if (!authorizationCode) return;
    void login({ type: CredentialsType.AuthenticationCode, authenticationCode: authorizationCode });
  }, [authorizationCode, login]);

  return (
    <LoginPage
      testID="screen_deeplink"
      errorMessage={getErrorMessage(authError, t)}
      poster={posterUrl && <Poster url={posterUrl} />}
    >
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
