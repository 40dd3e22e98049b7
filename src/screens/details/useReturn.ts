import { awaitInteractions } from '../../ui/foundation/animation/interactions';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';

/** For what a playback changes: the viewer has come back from whatever the screen had opened. */
export function useReturn(onReturn: () => void): void {
  const { isScreenFocused } = useIsScreenFocused();
  const tell = useFunction(onReturn);
  useChangeEffect(() => {
    if (!isScreenFocused) return;
    let isThere = true;
    // Not before the player that was in front has begun to stop, and to save how far it came.
    awaitInteractions().then(() => isThere && tell());
    return () => {
      isThere = false;
    };
  }, [isScreenFocused]);
}
