import { useState } from 'react';
import { Log } from '../../../core/log';
import { platformServices } from '../../../platform/platformServices';

/** The way on that depends on nothing that is running: the scripts start anew. */
export function useReload() {
  const [isReloading, setIsReloading] = useState(false);
  const reload = () => {
    setIsReloading(true);
    platformServices.lifecycle.restart({ profileSelected: false }).catch((error: unknown) => {
      Log.error('App', 'Restarting failed', error);
      setIsReloading(false);
    });
  };
  return { isReloading, reload };
}
