import { useEffect } from 'react';
import { CredentialsType } from '../../backoffice/core/sso/CredentialsType';
import { redirectCredentials } from '../../backoffice/core/sso/credentials';
import { useTranslation } from '../../i18n/useTranslation';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { GradientFill } from '../../ui/kit/images/GradientFill';
import { calculateGradientColors } from '../../ui/kit/images/gradientColors';
import { BrowseWithoutAccountButton, isGuestBrowsingOffered } from './CredentialsLoginBottomMenu';
import { LoginErrorNotification } from './LoginErrorNotification';
import { LoginFrame, LoginLogo } from './LoginFrame';
import { getErrorMessage } from './loginErrors';
import { OfflinePopup } from './OfflinePopup';
import { Poster, useLoginPoster } from './poster/Poster';

const { margins } = dimensions;

const SHADE = calculateGradientColors('#000000', [0, 0.1, 1]);

const styles = createStyles({
  page: { flexGrow: 1, paddingBottom: 0, paddingHorizontal: 0 },
  logo: { alignSelf: 'flex-start', marginHorizontal: margins.xxLarge },
  // Over the lower edge of the picture, which is as high as the page has room.
  stage: { flexGrow: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'flex-end', paddingBottom: 30 },
  picture: defaultStyles.fill,
  // The picture may begin within a line of pixels, of which a shade as high would leave a part.
  upperShade: { top: -1, bottom: '60%' },
  lowerShade: { top: '60%' },
  // As wide as its text, if that is longer.
  button: { width: 'auto', minWidth: 335, maxWidth: '90%', marginTop: margins.large },
});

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
    <LoginFrame testID="screen_deeplink" hasArtwork={!poster.url} style={styles.page}>
      <View style={styles.logo}>
        <LoginLogo isHeading />
      </View>
      <View style={styles.stage}>
        <Poster {...poster} style={styles.picture} />
        {poster.url && (
          <>
            <GradientFill colors={[...SHADE].reverse()} style={styles.upperShade} />
            <GradientFill colors={SHADE} style={styles.lowerShade} />
          </>
        )}
        <LoginErrorNotification message={getErrorMessage(authError, t)} />
        <FormButton
          positive
          testID="button_login"
          text={t('common.signUpSignIn')}
          loading={isSigningIn}
          onPress={() => void login(redirectCredentials)}
          style={styles.button}
        />
        {isGuestBrowsingOffered() && <BrowseWithoutAccountButton style={styles.button} />}
      </View>
      <OfflinePopup />
    </LoginFrame>
  );
}
