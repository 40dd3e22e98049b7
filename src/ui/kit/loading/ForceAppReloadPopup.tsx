import { useEffect, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { platformServices } from '../../../platform/platformServices';
import { InfoPopup } from '../modal/InfoPopup';
import { MessagePopup } from '../modal/MessagePopup';
import { FullscreenActivityIndicator } from './FullscreenActivityIndicator';
import { useReload } from './useReload';

/**
 * For code that could not be fetched. When it is gone from the server, as after a new release, a reload is the only way
 * on. In a network without internet that would fail too, so there it can be closed.
 */
export function ForceAppReloadPopup({ onClose }: { readonly onClose: () => void }) {
  const { t } = useTranslation();
  const [isOffline, setIsOffline] = useState<boolean>();
  const { isReloading, reload } = useReload(() => setIsOffline(true));
  useEffect(() => {
    platformServices.lifecycle.awaitServer().then(
      () => setIsOffline(false),
      () => setIsOffline(true),
    );
  }, []);

  if (isOffline) {
    return (
      <InfoPopup
        visible
        title={t('common.noInternetConnectionTitle')}
        message={t('common.noInternetConnectionMessage')}
        onClose={onClose}
      />
    );
  }
  return (
    <>
      <MessagePopup
        visible={isOffline === false}
        dismissable={false}
        message={t('error.unrecoverableWebLazyLoadError.message')}
        positiveLabel={t('error.unrecoverableWebLazyLoadError.reload')}
        onPositive={reload}
      />
      <FullscreenActivityIndicator
        visible={isOffline === undefined || isReloading}
        onClose={isReloading ? undefined : onClose}
      />
    </>
  );
}
