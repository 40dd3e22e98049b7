import { useCallback, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import type { Player } from '../../../playback/Player';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { SteeringState } from './PlaybackSteering';
import { PlaybackSteering } from './PlaybackSteering';

/** For the screen that shows the player's picture. It follows the player while the screen is in front. */
export function usePlaybackSteering(player: Player): PlaybackSteering {
  const steering = useMemo(() => new PlaybackSteering(player), [player]);
  const { isScreenFocused } = useIsScreenFocused();
  useLayoutEffect(() => {
    if (!isScreenFocused) return;
    steering.start();
    return () => steering.dispose();
  }, [steering, isScreenFocused]);
  return steering;
}

/** `select` answers one field, so that the progress of a playback doesn't render whoever shows something else of it. */
export function useSteeringState<Value>(steering: PlaybackSteering, select: (state: SteeringState) => Value): Value {
  const subscribe = useCallback((notify: () => void) => steering.on('draw', notify), [steering]);
  return useSyncExternalStore(subscribe, () => select(steering.getDrawnState()));
}

/** For a progress bar. While that is unseen, only another length or another permission draws it anew. */
export function useProgress(steering: PlaybackSteering, isSeen: boolean): SteeringState {
  const latest = useRef(steering.getDrawnState());
  return useSteeringState(steering, (state) => {
    const { limitations } = latest.current;
    if (isSeen || state.limitations !== limitations || lengthOf(state) !== lengthOf(latest.current)) {
      latest.current = state;
    }
    return latest.current;
  });
}

function lengthOf({ streamStartTime, streamEndTime }: SteeringState): number {
  return Math.round(streamEndTime - streamStartTime);
}
