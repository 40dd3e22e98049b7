import { useState } from 'react';
import { Log } from '../../../core/log';
import { restartScripts } from '../../../services/restartScripts';

/** It fails while the server is out of reach, whatever the device says of its network. */
export function useReload(onFailure?: () => void) {
  const [isReloading, setIsReloading] = useState(false);
  const reload = () => {
    setIsReloading(true);
    restartScripts().catch((error: unknown) => {
      Log.error('App', 'Restarting failed', error);
      setIsReloading(false);
      onFailure?.();
    });
  };
  return { isReloading, reload };
}
