import { brandName } from '../../../packages/brand/brand';
import applicationIcon from '../../../packages/brand/icon.png?no-inline';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { box } from '../../ui/foundation/scales';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { openSettings } from '../../ui/frame/navigation/destinations';
import { rootNavigatorIncludesRoute } from '../../ui/frame/navigation/navigators';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { FormButton } from '../../ui/kit/buttons/FormButton';
import { ZorvanImage } from '../../ui/kit/images/ZorvanImage';
import { RichText } from '../../ui/kit/text/RichText';
import { LoginPage } from './LoginPage';

const styles = createStyles({
  // Its corners are those that a store gives to every icon.
  icon: { ...box(150), alignSelf: 'center', marginBottom: dimensions.margins.xxLarge, borderRadius: 34 },
});

/** Sends whoever has opened the page on a phone or a tablet to the application in the store. */
export function AppStoreBannerScreen() {
  const { t, language } = useTranslation();
  const navigation = useNavigation();
  const { data: text } = useAsyncRequest(mw.cms.getStoreBannerDefinition, [language]);
  const { AppStoreURI } = mw.configuration;
  const openStore = () => {
    mw.system.openLink(AppStoreURI).catch((error) => Log.error('AppStoreBanner', 'Opening the store failed', error));
  };
  return (
    <LoginPage
      testID="screen_app_store_banner"
      title={t('appStoreBanner.title')}
      subtitle={text ? <RichText htmlContent={text} /> : t('appStoreBanner.message')}
    >
      <ZorvanImage source={{ uri: applicationIcon }} alt={brandName} style={styles.icon} />
      {AppStoreURI && (
        <FormButton positive testID="button_download_now" text={t('appStoreBanner.downloadNow')} onPress={openStore} />
      )}
      {rootNavigatorIncludesRoute(navigation, AppRoutes.Settings) && (
        <FormButton
          testID="button_account_settings"
          text={t('appStoreBanner.accountSettings')}
          onPress={() => openSettings(navigation)}
        />
      )}
    </LoginPage>
  );
}
