import { useTranslation } from '../../i18n/useTranslation';
import { SettingsDetails } from '../../ui/frame/settings/SettingsDetails';
import { SettingsEntries } from './SettingsEntries';
import { useSettingsLock } from './useSettingsLock';
import { useSettingsMenu } from './useSettingsMenu';

/** What on big screens is a section of the menu. */
export function AccountSettings() {
  const { t } = useTranslation();
  const { account } = useSettingsMenu();
  useSettingsLock();
  return (
    <SettingsDetails title={t('settings.myAccount')} testID="screen_settings_my_account">
      <SettingsEntries entries={account} />
    </SettingsDetails>
  );
}
