import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isPhone, isSmartTV, isTablet } from '../../../platform/flags';
import { useAppContext } from '../../../ui/foundation/AppContext';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { consentLinkStyle, openConsentLink } from '../../../ui/frame/consentLinks';
import { LoadingScreen } from '../../../ui/frame/LoadingScreen';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { buttonTextPostProcessor, FormButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { useLaterCodePreload } from '../../../ui/kit/modal/useLaterCodePreload';
import { RichText } from '../../../ui/kit/text/RichText';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { BrowseWithoutAccountButton, isGuestBrowsingOffered } from '../CredentialsLoginBottomMenu';
import { LoginErrorNotification } from '../LoginErrorNotification';
import { LoginFrame, LoginLogo } from '../LoginFrame';
import { LoginScreen } from '../LoginScreen';
import { getErrorMessage } from '../loginErrors';
import { OfflinePopup } from '../OfflinePopup';
import { Poster, PosterHalf, usePoster } from '../poster/Poster';
import { QRCode } from '../qrCode/QRCode';
import { LegalFooter } from './LegalFooter';

const { margins } = dimensions;

const styles = createStyles({
  // A big screen has the picture beside the rest.
  page: isBigScreen ? { flexGrow: 1, flexDirection: 'row', alignItems: 'stretch' } : {},
  texts: isBigScreen
    ? { width: '50%', justifyContent: 'center', alignItems: 'flex-start', paddingEnd: margins.xxLarge }
    : { width: '100%', alignItems: 'center' },
  text: { marginTop: margins.medium, textAlign: isBigScreen ? 'start' : 'center' },
  // In its own shape, and no larger than it is. The buttons below it stay in sight.
  picture: { width: 'auto', height: 'auto', maxWidth: '100%', maxHeight: '45vh', marginTop: margins.xxLarge },
  code: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Side by side where there is room: on a tablet that lies on its side.
  buttons: isBigScreen
    ? { marginTop: margins.large }
    : { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  button: isBigScreen
    ? { width: 'auto', minWidth: 485 }
    : {
        width: 400,
        maxWidth: isPhone ? '100%' : '90%',
        marginTop: margins.large,
        marginHorizontal: isTablet ? margins.medium : 0,
      },
});

/** Greets whoever has no session with a page of the operator's. Without that page the sign-in itself comes first. */
export function WelcomeScreen() {
  useLaterCodePreload(true);
  const { t, language } = useTranslation();
  const navigation = useNavigation();
  const { authError } = useAppContext();
  const { isScreenFocused } = useIsScreenFocused();
  const { isLoading, data: page } = useAsyncRequest(() => mw.cms.getWelcomePage(), [language]);
  const poster = usePoster(page?.images);
  if (isLoading && !page) return <LoadingScreen />;
  if (!page) return <LoginScreen />;

  const { header, description, richTextDescription, showSignUpSignInButton, link } = page;
  // A television can't open the address, but a phone can.
  const codeUrl = isSmartTV && link;
  return (
    <LoginFrame testID="screen_welcome" hasArtwork={!codeUrl && !poster.url} style={styles.page} showLiveChat>
      <View style={styles.texts}>
        <LoginLogo isHeading={!header} />
        {header && (
          <ZorvanText role="heading" aria-level={1} textType={TextType.Title} style={styles.text}>
            {header}
          </ZorvanText>
        )}
        {richTextDescription ? (
          <View style={styles.text}>
            <RichText htmlContent={richTextDescription} linkStyle={consentLinkStyle} onLinkPress={openConsentLink} />
          </View>
        ) : (
          <ZorvanText textType={TextType.WelcomePageDescription} style={styles.text}>
            {description}
          </ZorvanText>
        )}
        {!isBigScreen && <Poster {...poster} style={styles.picture} />}
        <View style={styles.buttons}>
          {showSignUpSignInButton && (
            <FormButton
              // A phone has no room for it in larger letters.
              textType={isPhone ? TextType.SmallButton : undefined}
              theme={isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Quaternary}
              testID="button_sign_up_sign_in"
              text={t('common.signUpSignIn', { postProcess: buttonTextPostProcessor })}
              onPress={() => navigation.navigate(AppRoutes.Credentials, {})}
              style={styles.button}
            />
          )}
          {isGuestBrowsingOffered() && <BrowseWithoutAccountButton style={styles.button} />}
        </View>
        {mw.configuration.isLegalFooterEnabled && <LegalFooter />}
        <LoginErrorNotification message={getErrorMessage(authError, t)} />
      </View>
      {codeUrl && (
        <View style={styles.code}>
          <QRCode url={codeUrl} size={380} quietZone={76} />
        </View>
      )}
      {isBigScreen && !codeUrl && <PosterHalf {...poster} />}
      {/* The form above it tells by itself. */}
      {isScreenFocused && <OfflinePopup />}
    </LoginFrame>
  );
}
