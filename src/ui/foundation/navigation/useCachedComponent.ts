import { useRef } from 'react';
import { Log } from '../../../core/log';
import { MINUTE_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { useChangeEffect } from '../hooks/useChangeEffect';
import { useIntId } from '../hooks/useIds';
import { useLazyEffect } from '../hooks/useLazyEffect';
import { useToggle } from '../hooks/useToggle';

export interface CacheSettings {
  /** Counted from the content's mount or last refresh. */
  readonly cacheTimeInMinutes: number;
  /** The viewer is elsewhere: the content goes when its time is up. */
  readonly canBeRemoved: boolean;
  readonly canBeMounted: boolean;
  /** The application is in the background: content whose time is up is built anew when this ends. */
  readonly canBeLazyRefreshed?: boolean;
}

/** Keeps costly content mounted for a while, so that coming back is instant. `refreshKey` is the content's `key`. */
export function useCachedComponent({
  cacheTimeInMinutes,
  canBeRemoved,
  canBeMounted,
  canBeLazyRefreshed,
}: CacheSettings) {
  const [mounted, { on: mount, off: unmount }] = useToggle(canBeMounted);
  const { id: refreshKey, increment: refresh } = useIntId();
  const lastUpdateMs = useRef(0);
  const getLeftMs = () => cacheTimeInMinutes * MINUTE_MS - (Date.now() - lastUpdateMs.current);
  const log = (message: string) =>
    Log.debug('useCachedComponent', message, { lastUpdateTime: lastUpdateMs.current, refreshKey });

  useLazyEffect(() => {
    if (mounted) lastUpdateMs.current = Date.now();
    log(mounted ? 'Component mounted.' : 'Component unmounted.');
  }, [mounted]);

  useLazyEffect(() => {
    if (canBeMounted && !canBeRemoved) return mount();
    const leftMs = canBeMounted && mounted ? getLeftMs() : 0;
    if (leftMs <= 0) return unmount();
    log(`Scheduling unmount in ${leftMs}ms`);
    return startTimer(leftMs, unmount);
  }, [canBeRemoved, canBeMounted]);

  useChangeEffect(() => {
    if (!mounted) return log('canBeLazyRefreshed updated, but component is not mounted, not refreshing.');
    if (!canBeMounted || canBeLazyRefreshed) return;
    if (getLeftMs() > 0) return log('canBeLazyRefreshed updated, but cacheTimeInMinutes has not passed yet.');
    lastUpdateMs.current = Date.now();
    refresh();
    log('canBeLazyRefreshed updated, updating refresh key.');
  }, [canBeLazyRefreshed]);

  return { mounted, refreshKey: String(refreshKey) };
}
