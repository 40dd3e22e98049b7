import { useTranslation } from '../../i18n/useTranslation';
import { useReload } from '../kit/loading/useReload';
import type { Action } from '../kit/modal/ActionRow';

export function useReloadAction(onFailure?: () => void): Action {
  const { t } = useTranslation();
  const { isReloading, reload } = useReload(onFailure);
  return { text: t('common.reload'), testID: 'button_retry', onPress: reload, loading: isReloading, highlighted: true };
}
