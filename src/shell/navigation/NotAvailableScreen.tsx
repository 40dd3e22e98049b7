import { useTranslation } from '../../i18n/useTranslation';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { IconType } from '../../ui/kit/icon/IconType';
import { useReload } from '../../ui/kit/loading/useReload';
import { ErrorPage } from '../errors/ErrorPage';

/** What a link opens when this version of the application has no such screen. */
export function NotAvailableScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isReloading, reload } = useReload();
  // Where nothing lies behind it, a new start leads on, perhaps with a newer version.
  const goBack = () => (navigation.canGoBack() ? navigation.goBack() : reload());
  const back = { text: t('common.back'), testID: 'button_back', onPress: goBack, loading: isReloading };
  return (
    <ZorvanScreenContainer menuState={STBMenuState.Hidden} hideMobileMenu>
      <ErrorPage
        icon={IconType.ErrorUnknown}
        title={t('notAvailable.title')}
        message={t('notAvailable.message')}
        actions={[{ ...back, highlighted: true }]}
      />
    </ZorvanScreenContainer>
  );
}
