import { useTranslation } from '../../../i18n/useTranslation';
import { ActionRow } from '../../kit/modal/ActionRow';
import { useLogSharing } from './useLogSharing';

export function ShareLogsButton({ isForDevelopers }: { readonly isForDevelopers?: boolean }) {
  const { t } = useTranslation();
  const { isOffered, loading, startLogSharing, logSharingElement } = useLogSharing(isForDevelopers);
  if (!isOffered) return null;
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
