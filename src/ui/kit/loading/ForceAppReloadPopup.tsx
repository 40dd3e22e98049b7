import { useTranslation } from '../../../i18n/useTranslation';
import { MessagePopup } from '../modal/MessagePopup';
import { FullscreenActivityIndicator } from './FullscreenActivityIndicator';
import { useReload } from './useReload';

/** The only way on when a chunk is gone from the server, as after a new release. */
export function ForceAppReloadPopup() {
  const { t } = useTranslation();
  const { isReloading, reload } = useReload();
  return (
    <>
      <MessagePopup
        visible
        dismissable={false}
        message={t('error.unrecoverableWebLazyLoadError.message')}
        positiveLabel={t('error.unrecoverableWebLazyLoadError.reload')}
        onPositive={reload}
      />
      <FullscreenActivityIndicator visible={isReloading} />
    </>
  );
}
