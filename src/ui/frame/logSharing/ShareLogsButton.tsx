import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isSharingLogsSupported } from '../../../platform/capabilities';
import { ActionRow } from '../../kit/modal/ActionRow';
import { useLogSharing } from './useLogSharing';

/** Draws nothing where the device can't share logs, or the operator doesn't want it. */
export function ShareLogsButton() {
  const { t } = useTranslation();
  const { loading, startLogSharing, logSharingElement } = useLogSharing();
  if (!isSharingLogsSupported || !mw.configuration.isEnabledSharingLogs) return null;
  const button = {
    text: t('settings.shareLogs'),
    testID: 'button_share_logs',
    loading,
    onPress: () => void startLogSharing(),
  };
  return (
    <>
      <ActionRow actions={[button]} />
      {logSharingElement}
    </>
  );
}
