import { useCallback, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { ScreeningState, Wish } from './Screening';
import { Screening } from './Screening';

/** Plays while the screen is in front: the menu may lead to another tab, and the screen stays open in this one. */
export function useScreening(
  source: MediaObject,
  wish: Wish,
): { readonly state: ScreeningState; readonly screening: Screening } {
  const screening = useMemo(() => new Screening(source, wish), [source, wish]);
  const { isScreenFocused } = useIsScreenFocused();

  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    screening.start();
    return () => screening.dispose();
  }, [screening, isScreenFocused]);

  const subscribe = useCallback((notify: () => void) => screening.on('change', notify), [screening]);
  return { state: useSyncExternalStore(subscribe, () => screening.getState()), screening };
}
