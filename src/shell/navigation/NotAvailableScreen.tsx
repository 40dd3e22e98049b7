import { useTranslation } from '../../i18n/useTranslation';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { IconType } from '../../ui/kit/icon/IconType';
import { ErrorPage } from '../errors/ErrorPage';

/** What a link opens when this version of the application has no such screen. */
export function NotAvailableScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const back = { text: t('common.back'), testID: 'button_back', onPress: () => navigation.goBack(), highlighted: true };
  return (
    <ErrorPage
      icon={IconType.ErrorUnknown}
      title={t('appError.notSupported.title')}
      message={t('appError.notSupported.message')}
      actions={[back]}
    />
  );
}
