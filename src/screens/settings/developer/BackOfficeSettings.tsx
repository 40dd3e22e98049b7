import { useTranslation } from '../../../i18n/useTranslation';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';
import { BackOfficeSelect } from './BackOfficeSelect';

export function BackOfficeSettings() {
  const { t } = useTranslation();
  return (
    <SettingsDetails title={t('settings.backoffice')} testID="screen_settings_backoffice" icon={IconType.BackofficeBig}>
      <BackOfficeSelect />
    </SettingsDetails>
  );
}
