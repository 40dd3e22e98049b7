import { awaitInteractions } from '../../ui/foundation/animation/interactions';
import { useAppState } from '../../ui/foundation/hooks/useAppState';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';

/**
 * For what a playback changes: the viewer has come back from whatever the screen had opened, or to the application,
 * after they may have watched on another device.
 */
export function useReturn(onReturn: () => void): void {
  const { isScreenFocused } = useIsScreenFocused();
  const isInFront = useAppState() === 'active' && isScreenFocused;
  const tell = useFunction(onReturn);
  useChangeEffect(() => {
    if (!isInFront) return;
    let isThere = true;
    // Not before the player that was in front has begun to stop, and to save how far it came.
    awaitInteractions().then(() => isThere && tell());
    return () => {
      isThere = false;
    };
  }, [isInFront]);
}
