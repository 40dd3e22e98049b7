import { useCallback, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { ViewingState, Wish } from './Viewing';
import { Viewing } from './Viewing';

/** Plays while the screen is in front: the menu may lead to another tab, and the screen stays open in this one. */
export function useViewing(
  source: MediaObject,
  wish: Wish,
): { readonly state: ViewingState; readonly viewing: Viewing } {
  const viewing = useMemo(() => new Viewing(source, wish), [source, wish]);
  const { isScreenFocused } = useIsScreenFocused();

  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    viewing.start();
    return () => viewing.dispose();
  }, [viewing, isScreenFocused]);

  const subscribe = useCallback((notify: () => void) => viewing.on('change', notify), [viewing]);
  return { state: useSyncExternalStore(subscribe, () => viewing.getState()), viewing };
}
