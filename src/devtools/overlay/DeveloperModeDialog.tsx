import { useTranslation } from '../../i18n/useTranslation';
import { DeveloperSwitches } from '../../screens/settings/developer/DeveloperSwitches';
import { ShareLogsButton } from '../../ui/frame/logSharing/ShareLogsButton';
import { Popup } from '../../ui/kit/modal/Popup';

export function DeveloperModeDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useTranslation();
  return (
    <Popup visible scrollable title={t('settings.developerMode')} menuHasPreferredFocus={false} onClose={onClose}>
      <DeveloperSwitches />
      <ShareLogsButton isForDevelopers />
    </Popup>
  );
}
