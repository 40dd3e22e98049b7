import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { isAnyBrowser } from '../../platform/flags';
import { useReloadAction } from '../../ui/frame/useReloadAction';
import { IconType } from '../../ui/kit/icon/IconType';
import type { Action } from '../../ui/kit/modal/ActionRow';
import { closeApplication } from '../closeApplication';
import { ErrorPage } from './ErrorPage';

/** Stays on screen after a visit to the store: only a newer version gets past it. */
export function AppForceUpdateHandler() {
  const { t } = useTranslation();
  const reload = useReloadAction();
  const { updateAppStoreUri } = mw.configuration;
  const goToStore: Action = {
    text: t('forceUpgrade.goToAppStore'),
    testID: 'button_store',
    highlighted: true,
    onPress: () => {
      mw.system.openLink(updateAppStoreUri).catch((error) => Log.error('App', 'Opening the store failed', error));
    },
  };
  const close: Action = { text: t('forceUpgrade.close'), testID: 'button_close', onPress: closeApplication };
  // A page can't close itself, and gets its new version by loading again.
  const actions = isAnyBrowser ? [reload] : [...(updateAppStoreUri ? [goToStore] : []), close];

  return (
    <ErrorPage
      icon={IconType.Refresh}
      title={t('forceUpgrade.title')}
      message={t('forceUpgrade.message')}
      actions={actions}
    />
  );
}
