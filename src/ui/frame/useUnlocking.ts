import { useEffect, useRef } from 'react';
import { Log } from '../../core/log';
import type { MediaObject } from '../../model/media/MediaObject';
import { useFunction } from '../foundation/hooks/useFunction';
import { useIsScreenFocused } from '../foundation/navigation/useIsScreenFocused';
import { useNavigation } from './navigation/useNavigation';
import { ports } from './ports';

/** Asks for the PIN as soon as something blocked is in front. Who doesn't know it goes back. */
export function useUnlocking(media: MediaObject | undefined, isBlocked: boolean): void {
  const navigation = useNavigation();
  const { isScreenFocused } = useIsScreenFocused();
  const isAsking = useRef(false);
  const ask = useFunction(async () => {
    if (!media || isAsking.current) return;
    isAsking.current = true;
    const isOpen = await ports.unlock(media).catch((error: unknown) => {
      Log.error('useUnlocking', 'Unlocking failed', error);
      return false;
    });
    isAsking.current = false;
    if (!isOpen && navigation.isFocused()) navigation.goBack();
  });
  useEffect(() => {
    if (isBlocked && isScreenFocused) void ask();
  }, [isBlocked, isScreenFocused, ask]);
}
