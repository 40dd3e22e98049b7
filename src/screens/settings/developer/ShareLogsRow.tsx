import { useTranslation } from '../../../i18n/useTranslation';
import { useLogSharing } from '../../../ui/frame/logSharing/useLogSharing';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';

export function ShareLogsRow() {
  const { t } = useTranslation();
  const { isOffered, loading, startLogSharing, logSharingElement } = useLogSharing();
  if (!isOffered) return null;
  return (
    <>
      <WizardButton
        description={t('settings.shareLogs')}
        label={t('common.share')}
        testID="button_share_logs"
        loading={loading}
        onPress={() => void startLogSharing()}
      />
      {logSharingElement}
    </>
  );
}
