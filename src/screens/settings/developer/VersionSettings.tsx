import { useTranslation } from '../../../i18n/useTranslation';
import { appVersion } from '../../../platform/environment';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';

export function VersionSettings() {
  const { t } = useTranslation();
  return (
    <SettingsDetails
      title={t('settings.appVersion')}
      testID="screen_settings_app_version"
      icon={IconType.AppVersionBig}
      barText={appVersion}
    />
  );
}
