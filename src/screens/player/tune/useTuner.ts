import { useContext, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import { PlayerViews } from '../../../playback/PlayerViews';
import { ScreenCoveredContext, useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { ZapperParams } from '../../../ui/frame/navigation/AppRouteParams';
import { launcherDialogs } from '../launcher/launcherDialogs';
import { DrawnTunerState } from './DrawnTunerState';
import type { TunerState } from './Tuner';
import { Tuner } from './Tuner';

/** Plays on that view while the screen is on top. */
export function useTuner(
  params: ZapperParams | undefined,
  viewId = PlayerViews.Zapper,
): TunerState & { readonly tuner: Tuner } {
  // Not only for another channel: the viewer may have zapped away from the one that they now choose again.
  const tuner = useMemo(() => new Tuner(viewId, params, launcherDialogs.askToContinue), [params, viewId]);
  const { isScreenFocused } = useIsScreenFocused();

  // Before the screen is painted, so that the ticket is under way meanwhile.
  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    tuner.start();
    return () => tuner.dispose();
  }, [tuner, isScreenFocused]);
  // No Back leads to it any more, and the menu opens it for what is on.
  const isCovered = useContext(ScreenCoveredContext);
  const isLeft = !isScreenFocused && !isCovered;
  useLayoutEffect(() => {
    if (isLeft) tuner.forgetProgramme();
  }, [tuner, isLeft]);

  const drawn = useMemo(() => new DrawnTunerState(tuner), [tuner]);
  return { ...useSyncExternalStore(drawn.subscribe, drawn.get), tuner };
}
