import { useEffect } from 'react';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { platformServices } from '../../platform/platformServices';

/** No screen goes dark sooner, and until then the stream has the network to itself. */
const BEGIN_AFTER_MS = 10 * SECOND_MS;

/** Browsers keep the screen on for a moving picture, but not in a pause, nor while the viewer waits for one. */
export function useKeepAwake(isWanted: boolean): void {
  useEffect(() => {
    if (!isWanted) return;
    let isOver = false;
    let release: (() => void) | undefined;
    const begin = async () => {
      const keepAwake = await platformServices.loadKeepAwake?.();
      if (!isOver) release = keepAwake?.();
    };
    const cancel = startTimer(BEGIN_AFTER_MS, () => {
      begin().catch((error: unknown) => Log.warn('useKeepAwake', 'The screen may go dark', error));
    });
    return () => {
      isOver = true;
      cancel();
      release?.();
    };
  }, [isWanted]);
}
