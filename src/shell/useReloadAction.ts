import { useState } from 'react';
import { Log } from '../core/log';
import { useTranslation } from '../i18n/useTranslation';
import { platformServices } from '../platform/platformServices';
import type { Action } from '../ui/kit/modal/ActionRow';

/** The way on that depends on nothing that is running: the scripts start anew. */
export function useReloadAction(): Action {
  const { t } = useTranslation();
  const [isReloading, setIsReloading] = useState(false);

  const reload = () => {
    setIsReloading(true);
    platformServices.lifecycle.restart({ profileSelected: false }).catch((error: unknown) => {
      Log.error('App', 'Restarting failed', error);
      setIsReloading(false);
    });
  };

  return { text: t('common.reload'), testID: 'button_retry', onPress: reload, loading: isReloading, highlighted: true };
}
