/*
 * Shows the application's icon, a text from the CMS and up to two buttons, one that opens the
 * store and one that opens the settings. The parts don't wait for one another: the icon is drawn
 * at once, the text joins it when its request has brought one, and either button depends on a
 * condition of its own. The page keeps no state besides that request.
 */
import { brandName } from '../../../packages/brand/brand';
import applicationIcon from '../../../packages/brand/icon.png?no-inline';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { box } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { openSettings } from '../../ui/frame/navigation/destinations';
import { rootNavigatorIncludesRoute } from '../../ui/frame/navigation/navigators';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { Interactive } from '../../ui/kit/Interactive';
import { ZorvanImage } from '../../ui/kit/images/ZorvanImage';
import { RichText } from '../../ui/kit/text/RichText';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LoginPage } from './LoginPage';

const styles = createStyles({
  // Its corners are those that a store gives to every icon.
  icon: { ...box(150), alignSelf: 'center', marginBottom: dimensions.margins.xxLarge, borderRadius: 34 },
  settings: { alignItems: 'center', justifyContent: 'center', minHeight: 48, marginTop: dimensions.margins.large },
});

/** Sends whoever has opened the page on a phone or a tablet to the application in the store. */
export function AppStoreBannerScreen() {
  const { t, language } = useTranslation();
  const navigation = useNavigation();
  // The request gets the language as its argument. Of the result nothing but the data is read, so
  // as long as there is none, for whatever reason, the page goes without its text and the buttons
  // work all the same.
  const { data: text } = useAsyncRequest(mw.cms.getStoreBannerDefinition, [language]);
  const { AppStoreURI } = mw.configuration;
  // A link that can't be opened ends in the log. The viewer gets no message and stays on this
  // page, where the button can be pressed again.
  const openStore = () => {
    mw.system.openLink(AppStoreURI).catch((error) => Log.error('AppStoreBanner', 'Opening the store failed', error));
  };
  // Without a store address in the configuration there is no download button, so a press never has
  // an empty link to open. The settings are offered just where the root navigator has their route.
  return (
    <LoginPage testID="screen_app_store_banner">
      <ZorvanImage source={{ uri: applicationIcon }} alt={brandName} style={styles.icon} />
      {text && <RichText htmlContent={text} />}
      {AppStoreURI && (
        <FormButton
          theme={ZorvanButtonTheme.Quaternary}
          testID="button_download_now"
          text={t('appStoreBanner.downloadNow')}
          onPress={openStore}
        />
      )}
      {rootNavigatorIncludesRoute(navigation, AppRoutes.Settings) && (
        <Interactive
          testID="button_account_settings"
          accessibilityLabel={t('appStoreBanner.accountSettings')}
          onPress={() => openSettings(navigation)}
          style={styles.settings}
        >
          <ZorvanText textType={TextType.SubheadBold}>{t('appStoreBanner.accountSettings')}</ZorvanText>
        </Interactive>
      )}
    </LoginPage>
  );
}
