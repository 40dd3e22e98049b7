import { t } from '../../i18n/i18n';

export function askAboutDeletion({ length: count }: readonly unknown[]) {
  return {
    title: t('recordings.deleteConfirmationTitle', { count }),
    info: t('recordings.deleteConfirmationInfo', { count }),
  };
}
