import { useState } from 'react';
import { Log } from '../../../core/log';
import { restartScripts } from '../../../services/restartScripts';

export function useReload() {
  const [isReloading, setIsReloading] = useState(false);
  const reload = () => {
    setIsReloading(true);
    restartScripts().catch((error: unknown) => {
      Log.error('App', 'Restarting failed', error);
      setIsReloading(false);
    });
  };
  return { isReloading, reload };
}
