import { Log } from '../../core/log';

/** The browser lets go whenever the page is hidden, and is asked again at its return. */
export function keepAwake(): () => void {
  let lock: WakeLockSentinel | undefined;
  let isOver = false;
  const request = async () => {
    if (document.hidden) return;
    lock = await navigator.wakeLock.request('screen');
    if (isOver) await lock.release();
  };
  // A browser may refuse it, such as with a low battery.
  const onChange = () => void request().catch((error: unknown) => Log.info('keepAwake', 'Refused', error));
  document.addEventListener('visibilitychange', onChange);
  onChange();
  return () => {
    isOver = true;
    document.removeEventListener('visibilitychange', onChange);
    lock?.release().catch((error: unknown) => Log.info('keepAwake', 'Not released', error));
  };
}
