import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import { isAppStoreReachable } from '../../../platform/capabilities';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

/** Tells that nothing on the device opens a link, and leads to the store where that can be opened. The name of what is missing may be unknown. */
export async function offerAppStore(appName?: string): Promise<void> {
  const isStoreWanted = await askInDialog<boolean>((answer) => {
    const texts = appName
      ? {
          title: t('deepLinking.launchAppErrorTitle', { appName }),
          message: t('deepLinking.launchAppErrorMessage', { appName }),
        }
      : { title: t('deepLinking.launchAppErrorTitleGeneric'), message: t('deepLinking.launchAppErrorMessageGeneric') };
    return (
      <MessagePopup
        visible
        {...texts}
        positiveLabel={t('deepLinking.launchAppErrorButton')}
        negativeLabel={isAppStoreReachable ? undefined : t('common.close')}
        onPositive={isAppStoreReachable ? () => answer(true) : undefined}
        onNegative={() => answer(false)}
        onModalClose={() => answer(false)}
      />
    );
  });
  if (!isStoreWanted) return;
  try {
    await mw.system.openAppStore(appName);
  } catch (error) {
    Log.error('AppStore', 'The store could not be opened', error);
  }
}
