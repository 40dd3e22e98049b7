import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { appConfig } from '../../../platform/appConfig';
import { appVersion } from '../../../platform/environment';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';
import { DeveloperSwitches, ProfilerSwitches } from './DeveloperSwitches';
import { Diagnostics } from './Diagnostics';
import { PaymentMethodSelect } from './PaymentMethodSelect';
import { StatisticsSwitch } from './StatisticsSwitch';
import { useDeveloperMode } from './useDeveloperMode';

/** The version, and the tools for finding a fault on a viewer's device. */
export function VersionSettings() {
  const { t } = useTranslation();
  const { isOn } = useDeveloperMode();
  return (
    <SettingsDetails
      title={t('settings.appVersion')}
      testID="screen_settings_app_version"
      icon={IconType.AppVersionBig}
      barText={appVersion}
    >
      <DeveloperSwitches />
      {isOn('enabled') && appConfig.paymentMethodSelectionEnabled && <PaymentMethodSelect />}
      {isOn('enabled') && <ProfilerSwitches />}
      {isOn('enabled') && <Diagnostics />}
      {mw.configuration.enabledPlaybackStatisticsView && <StatisticsSwitch />}
    </SettingsDetails>
  );
}
