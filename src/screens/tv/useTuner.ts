import { useCallback, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import { PlayerViews } from '../../playback/PlayerViews';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { TunerState } from './Tuner';
import { Tuner } from './Tuner';

/** Plays on the view `Zapper` while the screen is on top. */
export function useTuner(channelId: string): TunerState & { readonly tuner: Tuner } {
  const tuner = useMemo(() => new Tuner(PlayerViews.Zapper, channelId), [channelId]);
  const { isScreenFocused } = useIsScreenFocused();

  // Before the screen is painted, so that the ticket is under way meanwhile.
  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    tuner.start();
    return () => tuner.dispose();
  }, [tuner, isScreenFocused]);

  const subscribe = useCallback((notify: () => void) => tuner.on('change', notify), [tuner]);
  return { ...useSyncExternalStore(subscribe, () => tuner.getState()), tuner };
}
