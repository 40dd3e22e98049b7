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
export function useSteeringState<Value>(
  steering: PlaybackSteering,
  select: (state: SteeringState) => Value,
  isFollowing = true,
): Value {
  const latest = useRef<{ value: Value }>(undefined);
  const subscribe = useCallback((notify: () => void) => steering.on('change', notify), [steering]);
  return useSyncExternalStore(subscribe, () => {
    if (isFollowing || !latest.current) latest.current = { value: select(steering.getState()) };
    return latest.current.value;
  });
}
