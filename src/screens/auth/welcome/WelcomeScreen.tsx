import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isSmartTV } from '../../../platform/flags';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { consentLinkStyle, openConsentLink } from '../../../ui/frame/consentLinks';
import { LoadingScreen } from '../../../ui/frame/LoadingScreen';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { buttonTextPostProcessor, FormButton } from '../../../ui/kit/buttons/FormButton';
import { useLaterCodePreload } from '../../../ui/kit/modal/useLaterCodePreload';
import { RichText } from '../../../ui/kit/text/RichText';
import { BrowseWithoutAccountButton, isGuestBrowsingOffered } from '../CredentialsLoginBottomMenu';
import { LoginPage } from '../LoginPage';
import { LoginScreen } from '../LoginScreen';
import { getErrorMessage } from '../loginErrors';
import { OfflinePopup } from '../OfflinePopup';
import { Poster, usePosterUrl } from '../poster/Poster';
import { QRCode } from '../qrCode/QRCode';
import { LegalFooter } from './LegalFooter';

const styles = createStyles({ code: { alignItems: 'center' } });

/** Greets whoever has no session with a page of the operator's. Without that page the sign-in itself comes first. */
export function WelcomeScreen() {
  useLaterCodePreload(true);
  const { t, language } = useTranslation();
  const navigation = useNavigation();
  const { authError } = useAppContext();
  const { isScreenFocused } = useIsScreenFocused();
  const { isLoading, data: page } = useAsyncRequest(() => mw.cms.getWelcomePage(), [language]);
  const posterUrl = usePosterUrl(page?.images);
  if (isLoading && !page) return <LoadingScreen />;
  if (!page) return <LoginScreen />;

  const { header, description, richTextDescription, showSignUpSignInButton, link } = page;
  const text = richTextDescription ? (
    <RichText htmlContent={richTextDescription} linkStyle={consentLinkStyle} onLinkPress={openConsentLink} />
  ) : (
    description
  );
  // A television can't open the address, but a phone can.
  const code = isSmartTV && link && (
    <View style={styles.code}>
      <QRCode url={link} size={380} quietZone={76} />
    </View>
  );
  return (
    <LoginPage
      testID="screen_welcome"
      title={header}
      subtitle={text}
      errorMessage={getErrorMessage(authError, t)}
      aside={code}
      poster={posterUrl && <Poster url={posterUrl} />}
      showLiveChat
    >
      {showSignUpSignInButton && (
        <FormButton
          positive
          testID="button_sign_up_sign_in"
          text={t('common.signUpSignIn', { postProcess: buttonTextPostProcessor })}
          onPress={() => navigation.navigate(AppRoutes.Credentials, {})}
        />
      )}
      {isGuestBrowsingOffered() && <BrowseWithoutAccountButton />}
      {mw.configuration.isLegalFooterEnabled && <LegalFooter />}
      {/* The form above it tells by itself. */}
      {isScreenFocused && <OfflinePopup />}
    </LoginPage>
  );
}
